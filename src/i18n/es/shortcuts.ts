/**
 * Spanish text for the shortcut list; "o" and "clic" are lower case because they sit among key
 * names.
 */
export const shortcuts = {
  title: 'Atajos de teclado',
  footer: 'Todo el estudio funciona con el teclado: {tab} pasa de un control a otro, {enter} lo activa.',
  close: 'Cerrar',
  region: 'Todos los atajos; las flechas desplazan',
  keys: 'Teclas',
  does: 'Acción',
  or: 'o',
  click: 'clic',
};
