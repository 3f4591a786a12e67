/*
 * Handles keys, clicks, drags and right-clicks for all rows in one place, on the list element, and
 * finds the row from the event's target. Selection, roving focus and dragging come from the kit's
 * hooks and functions; this component decides which of them gets an event first. The order of the
 * songs belongs to the parent, which must pass the new array back after onOrder.
 */
import { type KeyboardEvent, type MouseEvent, memo, type PointerEvent, type SyntheticEvent } from 'react';
import { flushSync } from 'react-dom';
import { spokenKeys } from '../../src/renderer/kit/keys.ts';
import { beginDrag, justDropped } from '../../src/renderer/kit/lists/drag.ts';
import { moveDelta, movedText, moveItem, reorderTarget } from '../../src/renderer/kit/lists/reorder.ts';
import { type RovingItem, useRoving } from '../../src/renderer/kit/lists/useRoving.ts';
import { useSelection } from '../../src/renderer/kit/lists/useSelection.ts';
import { Icon } from '../../src/renderer/kit/look/Icon.tsx';
import { MenuButton } from '../../src/renderer/kit/menus/MenuButton.tsx';
import { openByKey, openMenu } from '../../src/renderer/kit/menus/menu.ts';
import { announce } from '../../src/renderer/kit/speech/announce.ts';
import { notify } from '../../src/renderer/kit/studio.ts';
import { getT } from '../../src/renderer/kit/useT.ts';
import { menuEntries } from './menuEntries.ts';

interface SongListProps {
  /**
   * Titles must be unique: each is the row's React key, its data-song and what move looks up.
   */
  songs: string[];
  onOrder: (songs: string[]) => void;
}

/** A list as the panes have them: one Tab stop, several chosen rows, a menu each, moved by mouse and by keys. */
export function SongList({ songs, onOrder }: SongListProps) {
  const roving = useRoving(songs.length);
  const selection = useSelection(songs);
  // The target may be the icon or a button inside a row, so this climbs to the li. A press on the
  // list beside the rows finds none, and songOf then gives an empty string.
  const rowOf = ({ target }: SyntheticEvent) => (target instanceof Element ? target.closest('li') : null);
  const songOf = (event: SyntheticEvent) => rowOf(event)?.dataset.song ?? '';

  function press(event: KeyboardEvent) {
    const row = rowOf(event);
    const song = songOf(event);
    // The first to take the key ends it: selection, then the menu, then reordering, and plain
    // focus movement last.
    if (!row || selection.key(event, song) || openByKey(event, row)) return;
    const delta = moveDelta(event);
    if (delta) return move(song, delta);
    roving.onKeyDown(event);
  }

  function move(song: string, delta: number) {
    const from = songs.indexOf(song);
    const to = reorderTarget(from, delta, songs.length);
    if (to === null) return;
    // The new order has to be in the page before the focus moves. Without flushSync, focusItem
    // could reach the row that stood at that index before.
    flushSync(() => onOrder(moveItem(songs, from, to)));
    roving.focusItem(to);
    announce(movedText(getT(), song, to, songs.length));
  }

  function click(event: MouseEvent) {
    // The click that follows a drop must neither change the selection nor send a song to Preview,
    // so justDropped is asked first.
    if (justDropped() || selection.click(event, songOf(event))) return;
    notify(`${songOf(event)} in Preview`);
  }

  function drag(event: PointerEvent) {
    const chosen = selection.forDrag(songOf(event));
    beginDrag(event, { kind: 'service-item', itemIds: chosen, label: songOf(event) });
  }

  function rightClick(event: MouseEvent) {
    event.preventDefault();
    const song = songOf(event);
    // A right-click inside the selection keeps it; outside, it makes that row the only one
    // selected.
    if (!selection.has(song)) selection.set([song]);
    openMenu(song, menuEntries(song), rowOf(event)?.querySelector<HTMLElement>('[data-menu-button]') ?? null, {
      x: event.clientX,
      y: event.clientY,
    });
  }

  // One selected row alone gets no 'chosen' look; it takes at least two.
  return (
    <ol
      ref={roving.ref}
      className="pane scroll"
      aria-label="Songs"
      onKeyDown={press}
      onClick={click}
      onPointerDown={drag}
      onContextMenu={rightClick}
    >
      {songs.map((song, index) => (
        <Row key={song} song={song} chosen={selection.count > 1 && selection.has(song)} {...roving.item(index)} />
      ))}
    </ol>
  );
}

interface RowProps extends RovingItem {
  song: string;
  chosen: boolean;
}

/**
 * With memo, a row whose properties are unchanged is not drawn again, which counts in a list of a
 * thousand. The menu button shares the row's tabIndex, so both enter and leave the Tab order
 * together.
 */
const Row = memo(function Row({ song, chosen, ...item }: RowProps) {
  return (
    <li className="row" data-song={song} data-state={chosen ? 'chosen' : undefined}>
      <Icon name="song" />
      <button type="button" className="what title" aria-keyshortcuts={spokenKeys('listReorder')} {...item}>
        {song}
      </button>
      <span className="actions">
        <MenuButton label={`Actions for ${song}`} entries={() => menuEntries(song)} tabIndex={item.tabIndex} />
      </span>
    </li>
  );
});
