/*
 * Renders the rows of the service and handles mouse, pointer and keyboard for all of them in one
 * place, on the list element. An event is traced back to its row, then goes to folding, selection,
 * preview, live output, menu or dragging. Folding decides which rows are visible, and the focus
 * order is built from those alone. Rows get plain values and one shared menu function, and hold no
 * state about the list.
 */
import { type MouseEvent, type PointerEvent, useMemo, useRef } from 'react';
import type { ItemDescription } from '../../../shared/library/itemDescriptions.ts';
import { toggleSection, useFolded } from '../../kit/foldedSections.ts';
import { ctrlOf } from '../../kit/keys.ts';
import { justDropped } from '../../kit/lists/drag.ts';
import { useRowFocus } from '../../kit/lists/useRowFocus.ts';
import type { useSelection } from '../../kit/lists/useSelection.ts';
import { openMenu } from '../../kit/menus/menu.ts';
import { useCan } from '../../kit/rights.ts';
import { act, sendLive, useStudio } from '../../kit/studio.ts';
import { useLatest } from '../../kit/useLatest.ts';
import { useT } from '../../kit/useT.ts';
import { actionsName } from '../rowWords.ts';
import { foldSections } from './foldSections.ts';
import { HeadingRow } from './HeadingRow.tsx';
import { DropLine } from './moving/DropLine.tsx';
import { landing, useRowDrops } from './moving/useRowDrops.ts';
import { isOn, rowAt } from './rowAt.ts';
import { itemMenu, sectionMenu } from './rowMenus.ts';
import styles from './ServiceList.module.css';
import { ServiceRow } from './ServiceRow.tsx';
import { plain } from './sections.ts';
import { useItemBadges } from './useItemBadges.ts';
import type { OrderRight } from './useOrderRight.ts';
import { useRowKeys } from './useRowKeys.ts';

interface ServiceListProps {
  items: readonly ItemDescription[];
  selection: ReturnType<typeof useSelection>;
  right: OrderRight;
}

/** The rows of the open service. Those of folded sections stay in their places, out of sight. */
export function ServiceList({ items, selection, right }: ServiceListProps) {
  const t = useT();
  const { canChange, why } = right;
  const list = useRef<HTMLOListElement>(null);
  const previewId = useStudio(({ show }) => show?.preview?.serviceItemId ?? null);
  const liveId = useStudio(({ show }) => show?.live?.serviceItemId ?? null);
  const folded = useFolded();
  const badges = useItemBadges();
  // The rows in preview and live are kept in sight even when their section is folded, though they
  // still count among its rows.
  const { hidden, counts } = useMemo(() => foldSections(plain(items), folded, [previewId, liveId]), [items, folded, previewId, liveId]);
  const visible = useMemo(() => items.map(({ item }) => item.id).filter((id) => !hidden.has(id)), [items, hidden]);
  const focus = useRowFocus(list, visible);
  const drops = useRowDrops({ list, items, selection, canChange });
  // Tells where a drop would land, and is falsy while nothing is over the list. It feeds both the
  // drop line and the mark on the heading concerned.
  const lands = drops.over && landing(t, items, drops.over.at);
  const press = useRowKeys({ items, selection, right, focus });

  // Goes to each row as a prop, and the row components are memoized: a function made anew with
  // each render would defeat that and render them all again.
  const menuFor = useLatest((view: ItemDescription) => {
    const { id, type } = view.item;
    const context = {
      rows: items,
      canChange,
      why,
      chosen: selection.ids,
      clearChosen: selection.clear,
      collapsed: folded.includes(id),
      toggleSection: () => toggleSection(view),
    };
    return type === 'header' ? sectionMenu(view, context) : itemMenu(view, context);
  });

  function click(event: MouseEvent) {
    const { view, row } = rowAt(items, event) ?? {};
    if (!view || !row) return;
    // Folding comes first and ends the click, so the fold button neither selects the heading nor
    // previews it.
    if (isOn('[data-fold]', event)) return void toggleSection(view);
    // Beside its words a row is no button, but the next key is meant for it all the same.
    if (!isOn('button', event)) row.querySelector<HTMLElement>('[data-roving]')?.focus({ preventScroll: true });
    // The order matters: a click that ends a drag must not reach the selection, and one that the
    // selection takes for itself must not preview. In a double click the second click has a detail
    // of 2, so the preview is asked for once, by the first.
    if (justDropped() || selection.click(event, view.item.id) || event.detail > 1) return;
    void act(() => orv.show.preview({ serviceItemId: view.item.id }));
  }

  function doubleClick(event: MouseEvent) {
    const { view } = rowAt(items, event) ?? {};
    // Shift and Ctrl clicks are meant for choosing rows, and quick presses on the fold or menu
    // button for those buttons. None of them may put an item on the live output.
    if (!view || event.shiftKey || ctrlOf(event) || isOn('[data-fold], [data-menu-button]', event)) return;
    void sendLive({ serviceItemId: view.item.id });
  }

  function rightClick(event: MouseEvent) {
    const { view, row } = rowAt(items, event) ?? {};
    if (!view || !row) return;
    event.preventDefault();
    const { id } = view.item;
    // A row outside the selection becomes the only chosen one; a row within it leaves the
    // selection whole, so the menu can act on all of it.
    if (!selection.has(id)) selection.set([id]);
    const { clientX: x, clientY: y } = event;
    const button = row.querySelector<HTMLElement>('[data-menu-button]');
    openMenu(actionsName(t, view.title, selection.countWith(id)), menuFor(view), button, { x, y });
  }

  function pointerDown(event: PointerEvent) {
    const { view } = rowAt(items, event) ?? {};
    if (view && !isOn('[data-fold]', event)) drops.dragRow(event, view);
  }

  // Counts visible rows only and starts over with each render. It must rise in step with
  // `visible`, which the focus order was built from. With rows a, V, b, c and b hidden, c has
  // position 3 but place 2.
  let place = 0;
  return (
    <div className={`scroll ${styles.area}`} data-files={drops.filesOver || undefined} {...drops.area}>
      {items.length === 0 ? (
        <EmptyService />
      ) : (
        <ol
          ref={focus.ref}
          className={styles.list}
          aria-label={t('servicePane.items')}
          onClick={click}
          onDoubleClick={doubleClick}
          onContextMenu={rightClick}
          onPointerDown={pointerDown}
          onKeyDown={press}
          onFocus={focus.onFocus}
        >
          {items.map((view, position) => {
            const { id, type } = view.item;
            // Returns before `place++`, so a hidden row takes no place in the focus order.
            if (hidden.has(id)) return <li key={id} hidden />;
            const row = {
              view,
              position,
              chosen: selection.countWith(id),
              scheduledAt: badges.get(id),
              live: id === liveId,
              inPreview: id === previewId,
              canChange,
              menuFor,
              ...focus.roving.item(place++),
            };
            if (type !== 'header') return <ServiceRow key={id} {...row} />;
            // Each heading has an entry in `counts`, even one without rows; the 0 satisfies the
            // type of `get`.
            return <HeadingRow key={id} {...row} folded={folded.includes(id)} count={counts.get(id) ?? 0} into={lands?.heading === id} />;
          })}
        </ol>
      )}
      {lands && drops.over && <DropLine text={lands.text} top={drops.over.top} />}
    </div>
  );
}

function EmptyService() {
  const t = useT();
  const { ok } = useCan('service.edit', 'service_item');
  return <p className="empty">{t(ok ? 'servicePane.emptyCanEdit' : 'servicePane.emptyReadOnly')}</p>;
}
