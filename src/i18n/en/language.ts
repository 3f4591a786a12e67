/**
 * Texts for the language setting; the hint says what it leaves untranslated.
 */
export const language = {
  label: 'Language',
  system: 'Same as Windows ({name})',
  hint: 'Menus, buttons and messages. Your songs, slides and scripture stay as they are.',
} as const;
