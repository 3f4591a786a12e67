/**
 * Texts for putting a song's sections in order. A section can be in the order more than once, so
 * the chip and its remove button add `{n} of {total}` to tell equal labels apart.
 */
export const songs = {
  arrangement: 'Arrangement',
  songOrder: 'Song order',
  chip: '{label}, {n} of {total}',
  chipHint: 'Drag, or {keys}, to move; {del} removes',
  removedFromOrder: '{label} removed from the song order',
  removeChip: 'Remove {label} ({n} of {total}) from the song order',
  empty: 'Click a section below to add it',
  add: 'Add',
  addToOrder: 'Add {label} to the song order',
  addedToOrder: '{label} added, {n} of {total}',
  useSectionOrder: 'Use section order',
} as const;
