/**
 * Spanish text for arranging the sections of a song. The position goes with the label, as in
 * "Coro, 2 de 6", which tells entries apart when a section occurs more than once.
 */
export const songs = {
  arrangement: 'Arreglo',
  songOrder: 'Orden de la canción',
  chip: '{label}, {n} de {total}',
  chipHint: 'Arrastre, o use {keys}, para mover; {del} quita',
  removedFromOrder: '{label} quitado del orden de la canción',
  removeChip: 'Quitar {label} ({n} de {total}) del orden de la canción',
  empty: 'Haga clic en una sección de abajo para añadirla',
  add: 'Añadir',
  addToOrder: 'Añadir {label} al orden de la canción',
  addedToOrder: '{label} añadido, {n} de {total}',
  useSectionOrder: 'Usar el orden de las secciones',
};
