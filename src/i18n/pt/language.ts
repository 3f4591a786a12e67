/**
 * Portuguese texts for the language setting; `system` shows in `{name}` which language following
 * Windows gives.
 */
export const language = {
  label: 'Idioma',
  system: 'Igual ao Windows ({name})',
  hint: 'Menus, botões e mensagens. Suas músicas, slides e passagens bíblicas ficam como estão.',
};
