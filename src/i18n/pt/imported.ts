/**
 * Portuguese texts for the summary after an import; `{count}` stands in brackets, so no plural
 * forms are needed.
 */
export const imported = {
  items: 'Importados ({count})',
  notes: 'Observações ({count})',
  ok: 'OK',
};
