/**
 * Spanish close label, alone or with its shortcut in brackets.
 */
export const modal = {
  close: 'Cerrar',
  closeHint: 'Cerrar ({key})',
};
