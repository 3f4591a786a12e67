/*
 * Draws the open service as a list of headings and items and turns mouse, keys and drags on it
 * into previewing, going live, folding, moving and removing. The events are heard once on the
 * list; onRow finds the row and its item and hands both to the handler. Folding decides which ids
 * are visible, and the focus by keys runs over just those, while positions still count all the
 * items. Moves by keys wait for each other in a chain of promises, so each one starts from the
 * order the last one left.
 */
import { type KeyboardEvent, type MouseEvent, type SyntheticEvent, useMemo, useRef } from 'react';
import type { ItemDescription } from '../../shared/library/itemDescriptions.ts';
import { announce } from '../shell/announce.ts';
import { justDropped } from '../shell/drag.ts';
import { ctrlOf } from '../shell/keys.ts';
import { openByKey, openMenu } from '../shell/menu.ts';
import { moveDelta } from '../shell/reorder.ts';
import { useCan } from '../shell/rights.ts';
import { plain } from '../shell/sections.ts';
import { act, actOk, sendLive, setError, useStudio } from '../shell/studio.ts';
import type { useSelection } from '../shell/useSelection.ts';
import { useT } from '../shell/useT.ts';
import { DropLine } from './DropLine.tsx';
import { toggleSection, useFolded } from './foldedSections.ts';
import { foldSections } from './foldSections.ts';
import { HeadingRow } from './HeadingRow.tsx';
import { moveByStep } from './moveRows.ts';
import { itemMenu, removeRows, sectionMenu } from './rowMenus.ts';
import { actionsName } from './rowWords.ts';
import styles from './ServiceList.module.css';
import { ServiceRow } from './ServiceRow.tsx';
import { useItemBadges } from './useItemBadges.ts';
import { useLatest } from './useLatest.ts';
import type { OrderRight } from './useOrderRight.ts';
import { landing, useRowDrops } from './useRowDrops.ts';
import { useRowFocus } from './useRowFocus.ts';

interface ServiceListProps {
  items: readonly ItemDescription[];
  selection: ReturnType<typeof useSelection>;
  right: OrderRight;
}

/** The rows of the open service. Those of folded sections stay in their places, out of sight. */
export function ServiceList({ items, selection, right: { canChange, why } }: ServiceListProps) {
  const t = useT();
  const list = useRef<HTMLOListElement>(null);
  const previewId = useStudio(({ show }) => show?.preview?.serviceItemId ?? null);
  const liveId = useStudio(({ show }) => show?.live?.serviceItemId ?? null);
  const folded = useFolded();
  const badges = useItemBadges();
  // The rows in preview and live are handed in too, so the folding is worked out again when either
  // changes, not only when a section is toggled.
  const { hidden, counts } = useMemo(() => foldSections(plain(items), folded, [previewId, liveId]), [items, folded, previewId, liveId]);
  // The ids in the order of the list without the hidden ones. The focus gets this list, and the
  // rows below must be numbered the same way.
  const visible = useMemo(() => items.map(({ item }) => item.id).filter((id) => !hidden.has(id)), [items, hidden]);
  const { roving, followRow, ...keyboard } = useRowFocus(list, visible);
  const drops = useRowDrops({ list, items, selection, canChange });
  // Has a value only while something is dragged over the list; it gives the drop line its text and
  // marks the heading the rows would go into.
  const lands = drops.over && landing(t, items, drops.over.at);
  /** The moves by keys that are still to be done. */
  const moves = useRef<Promise<void> | null>(null);

  const menuFor = useLatest((view: ItemDescription) => {
    const { id, type } = view.item;
    const context = {
      rows: items,
      canChange,
      why,
      chosen: selection.ids,
      clearChosen: selection.clear,
      collapsed: folded.includes(id),
      // Without a second value, as for a click on the fold control.
      toggleSection: () => toggleSection(view),
    };
    // A heading gets the menu of its section, other rows that of an item, both from the same
    // context.
    return type === 'header' ? sectionMenu(view, context) : itemMenu(view, context);
  });

  const preview =
    ({ item }: ItemDescription) =>
    () =>
      orv.show.preview({ serviceItemId: item.id });

  /** An event on a row, with the row's element. */
  const onRow =
    <Happened extends SyntheticEvent>(hear: (event: Happened, view: ItemDescription, row: HTMLElement) => void) =>
    (event: Happened) => {
      // The target may be an icon or a text deep inside the row, so the search goes upwards to the
      // element that carries the id. Events beside the rows find none and are dropped.
      const row = event.target instanceof Element ? event.target.closest<HTMLElement>('[data-item]') : null;
      const view = items.find(({ item }) => item.id === row?.dataset.item);
      if (row && view) hear(event, view, row);
    };

  const click = onRow((event: MouseEvent, view) => {
    // Folding comes first and ends the matter, so a click on that control neither selects nor
    // previews.
    if (isOn('[data-fold]', event)) return void toggleSection(view);
    // The order counts: a click that ends a drag must not reach the selection, and one the
    // selection has used must not preview. The second click of a double click has detail 2 and
    // stops here, so the row is previewed once and then sent live by doubleClick.
    if (justDropped() || selection.click(event, view.item.id) || event.detail > 1) return;
    void act(preview(view));
  });

  const doubleClick = onRow((event: MouseEvent, { item }) => {
    // With Shift or Ctrl the clicks belong to the selection, and on the fold or menu button to
    // that button; none of them may put something live.
    if (event.shiftKey || ctrlOf(event) || isOn('[data-fold], [data-menu-button]', event)) return;
    void sendLive({ serviceItemId: item.id });
  });

  const rightClick = onRow((event: MouseEvent, view, row) => {
    event.preventDefault();
    const { id } = view.item;
    // A right click outside the selection makes that row the selection; inside it the selection
    // stays, so the menu can act on all of it.
    if (!selection.has(id)) selection.set([id]);
    // The number is for the name of the menu: with three rows chosen and a right click on one of
    // them it is 3, with one row alone it is 0.
    const chosen = selection.count > 1 && selection.has(id) ? selection.count : 0;
    const { clientX: x, clientY: y } = event;
    openMenu(actionsName(t, view.title, chosen), menuFor(view), row.querySelector<HTMLElement>('[data-menu-button]'), { x, y });
  });

  const press = onRow((event: KeyboardEvent, view, row) => {
    // The buttons in a row have that key to themselves.
    if (event.key === 'Enter' && !isOn('[data-roving]', event)) return;
    // The selection has the first say, then the key that opens the menu, then the actions of the
    // row. What nobody wants goes on to the roving focus, which moves between the rows.
    if (selection.key(event, view.item.id) || openByKey(event, row)) return;
    const action = actionOf(event, view);
    if (!action) return void roving.onKeyDown(event);
    event.preventDefault();
    action();
  });

  // Gives back what the key would do without doing it, or null when the key isn't meant for the
  // row; press prevents the default only in the first case.
  function actionOf(event: KeyboardEvent, view: ItemDescription): (() => void) | null {
    const { item, title, lockedBy } = view;
    const step = moveDelta(event);
    // Moves are looked for before the next line turns away all keys with Alt or Ctrl.
    if (step) return () => move(step, view, event.repeat);
    if (event.altKey || event.ctrlKey) return null;
    if (item.type === 'header' && (event.key === 'ArrowLeft' || event.key === 'ArrowRight')) {
      // The arrows ask for a certain state, where a click just toggles: Right passes true and Left
      // false.
      return () => void toggleSection(view, event.key === 'ArrowRight');
    }
    if (event.metaKey || event.shiftKey) return null;
    // Held down, these would go on with the next row.
    const once = (action: () => void) => (event.repeat ? () => {} : action);
    // A repeated key still gets an action, an empty one. Null would pass it on to the roving focus
    // and leave its default in place.
    if (event.key === 'Enter') return once(() => actOk(preview(view)).then((done) => done && announce(t('announce.inPreview', { title }))));
    // Looks only at the row with the focus; removeChosen looks at the others that go with it.
    if (event.key === 'Delete' && canChange && !lockedBy) return once(() => removeChosen(view));
    return null;
  }

  // Refuses with a message rather than in silence, the lock first, since it can name who is
  // editing.
  function move(step: -1 | 1, { item, lockedBy }: ItemDescription, held: boolean) {
    if (lockedBy) return setError(t('studio.beingEditedTryAgain', { who: lockedBy.name }));
    if (!canChange) return setError(why ?? t('servicePane.orderCantChange'));
    // A key that is held down goes on when the row has arrived; single presses are all done, one after the other.
    if (held && moves.current) return;
    // Taken when the key is pressed, not when its turn comes, so a later change of the selection
    // doesn't alter a move that is waiting.
    const ids = selection.forDrag(item.id);
    // Waits for the move before it, if there is one. After two quick presses the second starts
    // when the first is done, and the focus follows the row after each move that succeeded.
    const next = (moves.current ?? Promise.resolve()).then(async () => {
      if (await moveByStep(item.id, ids, step)) followRow(item.id);
      // Only the last move in the chain clears it. If a second was added meanwhile, the first
      // finds that one here and leaves it, or a held key would be let in too early.
      if (moves.current === next) moves.current = null;
    });
    moves.current = next;
  }

  function removeChosen({ item, title }: ItemDescription) {
    const ids = selection.forDrag(item.id);
    // One locked row among the chosen ones stops the whole removal: of three rows with one being
    // edited, none goes.
    const locked = items.some(({ item: { id }, lockedBy }) => lockedBy && ids.includes(id));
    if (locked) setError(t('servicePane.orderCantChange'));
    else void removeRows(ids, title);
  }

  // Counts only the rows in sight, while position counts all. With a folded heading, its two items
  // and another heading, the headings have positions 0 and 3 but places 0 and 1, which match their
  // places in visible.
  let place = 0;
  return (
    <div className={`scroll ${styles.area}`} data-files={drops.filesOver || undefined} {...drops.area}>
      <ol
        className={styles.list}
        aria-label={t('servicePane.items')}
        onClick={click}
        onDoubleClick={doubleClick}
        onContextMenu={rightClick}
        onPointerDown={onRow((event, view) => isOn('[data-fold]', event) || drops.dragRow(event, view))}
        onKeyDown={press}
        {...keyboard}
      >
        {items.map((view, position) => {
          const { id, type } = view.item;
          // Returns before place is raised, so a hidden row takes no number in the roving focus.
          if (hidden.has(id)) return <li key={id} hidden />;
          const row = {
            view,
            position,
            chosen: selection.count > 1 && selection.has(id) ? selection.count : 0,
            scheduledAt: badges.get(id),
            live: id === liveId,
            inPreview: id === previewId,
            canChange,
            menuFor,
            ...roving.item(place++),
          };
          if (type !== 'header') return <ServiceRow key={id} {...row} />;
          return <HeadingRow key={id} {...row} folded={folded.includes(id)} count={counts.get(id) ?? 0} into={lands?.heading === id} />;
        })}
      </ol>
      {lands && drops.over && <DropLine text={lands.text} top={drops.over.top} />}
      {items.length === 0 && <EmptyService />}
    </div>
  );
}

/**
 * True as well when the event began on something inside the control, such as its icon.
 */
const isOn = (control: string, { target }: SyntheticEvent): boolean => target instanceof Element && target.closest(control) !== null;

/**
 * Invites to add something only where the operator has the right to edit the service.
 */
function EmptyService() {
  const t = useT();
  const { ok } = useCan('service.edit', 'service_item');
  return <p className="empty">{t(ok ? 'servicePane.emptyCanEdit' : 'servicePane.emptyReadOnly')}</p>;
}
