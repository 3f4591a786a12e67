/**
 * The headings keep `{count}` in brackets, so they need no plural forms.
 */
export const imported = {
  items: 'Imported ({count})',
  notes: 'Notes ({count})',
  ok: 'OK',
} as const;
