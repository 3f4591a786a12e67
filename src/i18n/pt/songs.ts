export const songs = {
  arrangement: 'Arranjo',
  songOrder: 'Ordem da música',
  chip: '{label}, {n} de {total}',
  chipHint: 'Arraste, ou use {keys}, para mover; {del} remove',
  removedFromOrder: '{label} removido da ordem da música',
  removeChip: 'Remover {label} ({n} de {total}) da ordem da música',
  empty: 'Clique em uma seção abaixo para adicioná-la',
  add: 'Adicionar',
  addToOrder: 'Adicionar {label} à ordem da música',
  addedToOrder: '{label} adicionado, {n} de {total}',
  useSectionOrder: 'Usar a ordem das seções',
};
