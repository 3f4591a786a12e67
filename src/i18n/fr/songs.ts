/**
 * French text for arranging a song's sections. {n} is a place in the order, so the same section
 * can appear twice and still be told apart: 'Refrain, 2 sur 5' and 'Refrain, 4 sur 5'.
 */
export const songs = {
  arrangement: 'Arrangement',
  songOrder: 'Ordre du chant',
  chip: '{label}, {n} sur {total}',
  chipHint: 'Faites glisser, ou {keys}, pour déplacer ; {del} retire',
  removedFromOrder: '{label} retiré de l’ordre du chant',
  removeChip: 'Retirer {label} ({n} sur {total}) de l’ordre du chant',
  empty: 'Cliquez sur une section ci-dessous pour l’ajouter',
  add: 'Ajouter',
  addToOrder: 'Ajouter {label} à l’ordre du chant',
  addedToOrder: '{label} ajouté, {n} sur {total}',
  useSectionOrder: 'Utiliser l’ordre des sections',
};
