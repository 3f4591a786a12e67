/**
 * Labels in Spanish the imported items and remarks, each with its count.
 */
export const imported = {
  items: 'Importados ({count})',
  notes: 'Observaciones ({count})',
  ok: 'Aceptar',
};
