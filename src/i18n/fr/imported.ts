/**
 * French headings for an import result, where a {count} in brackets avoids separate singular and
 * plural forms.
 */
export const imported = {
  items: 'Importés ({count})',
  notes: 'Remarques ({count})',
  ok: 'OK',
};
