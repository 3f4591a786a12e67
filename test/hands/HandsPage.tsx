/*
 * Puts the menus, lists, dialogs and tiles on one page, together with the hosts that show menus,
 * questions, tooltips and the dragged item. The corner menus and the song list take their entries
 * from one function, and choosing an entry only sends a notice naming what it was chosen for. The
 * order of the songs is the one piece of state kept here.
 */
import { useState } from 'react';
import { DragGhost } from '../../src/renderer/kit/lists/DragGhost.tsx';
import { MenuButton } from '../../src/renderer/kit/menus/MenuButton.tsx';
import { MenuHost } from '../../src/renderer/kit/menus/MenuHost.tsx';
import type { MenuEntry } from '../../src/renderer/kit/menus/menu.ts';
import { useNoModal } from '../../src/renderer/kit/modals/modalLayers.ts';
import { QuestionHost } from '../../src/renderer/kit/modals/QuestionHost.tsx';
import { Announcer } from '../../src/renderer/kit/speech/Announcer.tsx';
import { notify } from '../../src/renderer/kit/studio.ts';
import { Tooltips } from '../../src/renderer/shell/Tooltips.tsx';
import { Dialogs } from './Dialogs.tsx';
import { DropPlaces } from './DropPlaces.tsx';
import { Films } from './Films.tsx';
import styles from './HandsPage.module.css';
import { SlideTiles } from './SlideTiles.tsx';
import { SongList } from './SongList.tsx';

const SONGS = Array.from({ length: 1000 }, (_, index) => `Song ${index + 1}`);

/** Everything by which the studio is worked, with as much in it as a large church has. */
export function HandsPage() {
  // SongList gets the order from here and hands a new one back through onOrder, so a move shows
  // only once it is stored.
  const [songs, setSongs] = useState(SONGS);
  // While this is false the page's own Announcer is not mounted.
  const noModal = useNoModal();
  return (
    <div className={styles.page}>
      {['topLeft', 'topRight', 'bottomLeft', 'bottomRight'].map((corner) => (
        <span key={corner} className={styles[corner]}>
          <MenuButton label={corner} entries={() => entriesOf(corner)} />
        </span>
      ))}
      <SongList songs={songs} entries={entriesOf} onOrder={setSongs} />
      <Dialogs />
      <Films />
      <DropPlaces />
      <SlideTiles />
      <MenuHost />
      <DragGhost />
      <QuestionHost />
      <Tooltips />
      {noModal && <Announcer />}
    </div>
  );
}

/**
 * The tests walk this order from the end with ArrowUp: Remove, then the disabled Rename, then the
 * submenu. An entry added after Rename shifts those steps.
 */
function entriesOf(name: string): MenuEntry[] {
  return [
    { id: 'live', label: 'Send to Live', onSelect: () => notify(`${name} on Live`) },
    { id: 'properties', label: 'Properties…', onSelect: () => notify(`${name} has properties`) },
    {
      kind: 'submenu',
      id: 'section',
      label: 'Move to section',
      entries: ['Welcome', 'Worship', 'Word', 'Response'].map((label) => ({
        id: label,
        label,
        onSelect: () => notify(`${name} to ${label}`),
      })),
    },
    { kind: 'separator', id: 'line' },
    {
      id: 'rename',
      label: 'Rename',
      disabled: true,
      why: 'Being edited by Maria. Try again when they have finished.',
      // The entry is disabled, so this notice is not expected; the tooltip shows why instead.
      onSelect: () => notify('Renamed'),
    },
    { id: 'remove', label: 'Remove from service', keys: 'Delete', danger: true, onSelect: () => notify(`${name} removed`) },
  ];
}
