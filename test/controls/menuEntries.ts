/*
 * Builds a fresh set of menu entries for one named thing, used by the song list and by the menu
 * sample. Choosing an entry changes nothing and only shows a notice.
 */
import type { MenuEntry } from '../../src/renderer/kit/menus/menu.ts';
import { notify } from '../../src/renderer/kit/studio.ts';

/** A menu with a row of each sort. */
export const menuEntries = (name: string): MenuEntry[] => [
  { id: 'live', label: 'Send to Live', onSelect: () => notify(`${name} on Live`) },
  { id: 'properties', label: 'Properties…', onSelect: () => notify(`${name} has properties`) },
  {
    kind: 'submenu',
    id: 'section',
    label: 'Move to section',
    entries: ['Welcome', 'Worship', 'Word', 'Response'].map((label) => ({
      id: label,
      label,
      // The label serves as the id too; Word chosen for Song 3 says "Song 3 to Word".
      onSelect: () => notify(`${name} to ${label}`),
    })),
  },
  { kind: 'separator', id: 'line' },
  {
    id: 'rename',
    label: 'Rename',
    disabled: true,
    why: 'Being edited by Maria. Try again when they have finished.',
    onSelect: () => notify('Renamed'),
  },
  { id: 'remove', label: 'Remove from service', keys: 'Delete', danger: true, onSelect: () => notify(`${name} removed`) },
];
