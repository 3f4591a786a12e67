/*
 * Builds the menus of a service's rows: for a single item, for several chosen rows, and for a
 * heading with its section. They are made from a `RowMenuContext`, and `blockedFor` decides from
 * rights and locks which changing entries are disabled and why. Gaps for moves are worked out from
 * the same rows while the menu is built, and `moveTo` carries them out under the order lock.
 * Removing and duplicating go straight to `orv.services`; `removeRows` also serves the Delete key.
 */
import { LOCAL_KEYS } from '../../../shared/app/localKeys.ts';
import type { ItemDescription } from '../../../shared/library/itemDescriptions.ts';
import type { ScheduleTarget } from '../../../shared/show/schedules.ts';
import type { MenuEntry } from '../../kit/menus/menu.ts';
import { ask } from '../../kit/modals/questions.ts';
import { scheduleEntry } from '../../kit/schedules.ts';
import { announce } from '../../kit/speech/announce.ts';
import { act, actOk, notify, open, setAddTarget } from '../../kit/studio.ts';
import { getT } from '../../kit/useT.ts';
import { moveTo } from './moving/moveRows.ts';
import { sectionMoveGap } from './moving/sectionMoveGap.ts';
import { beforeSections, openServiceId, plain, sectionBlock, sectionEnd, sectionIds, sectionOf } from './sections.ts';

/** What the menus of the service's rows are made from, at the moment when one opens. */
export interface RowMenuContext {
  rows: readonly ItemDescription[];
  canChange: boolean;
  /** Why not. */
  why: string | undefined;
  /** The ids of the chosen rows, in the order of the service. */
  chosen: readonly string[];
  clearChosen(): void;
  /** Whether this heading is folded. */
  collapsed: boolean;
  toggleSection(): void;
}

const SEPARATOR = { kind: 'separator', id: 'separator' } as const;

export function itemMenu(view: ItemDescription, context: RowMenuContext): MenuEntry[] {
  const { chosen } = context;
  const { item, title } = view;
  // With several rows chosen, a menu opened on one of them is for all of them; on a row outside
  // the choice it is for that row alone.
  if (chosen.length > 1 && chosen.includes(item.id)) return chosenMenu(context);

  const t = getT();
  const blocked = blockedFor([view], context);
  return [
    { id: 'rename', label: t('workspace.rename'), ...blocked, onSelect: () => open({ kind: 'rename', target: 'item', id: item.id }) },
    { id: 'duplicate', label: t('workspace.duplicate'), ...blocked, onSelect: () => duplicate([item.id]) },
    moveMenu(t('workspace.moveToSection'), context, [item.id], blocked),
    schedule(t('workspace.schedule'), { kind: 'items', itemIds: [item.id] }, title),
    SEPARATOR,
    {
      id: 'remove',
      label: t('workspace.removeFromService'),
      keys: LOCAL_KEYS.listRemove.keys[0],
      danger: true,
      ...blocked,
      onSelect: () => removeRows([item.id], title),
    },
    properties(item.id),
  ];
}

function chosenMenu(context: RowMenuContext): MenuEntry[] {
  const t = getT();
  const { rows, chosen, clearChosen } = context;
  const count = chosen.length;
  const views = rows.filter(({ item }) => chosen.includes(item.id));
  const blocked = blockedFor(views, context);
  // Names the schedule after the first chosen row. `removeRows` gets it too, but with two or more
  // ids it announces their count instead.
  const title = views[0]?.title ?? '';
  return [
    { id: 'duplicate', label: t('workspace.duplicateChosen', { count }), ...blocked, onSelect: () => duplicate(chosen) },
    moveMenu(t('workspace.moveChosen', { count }), context, chosen, blocked),
    schedule(t('workspace.scheduleChosen', { count }), { kind: 'items', itemIds: [...chosen] }, title),
    SEPARATOR,
    {
      id: 'remove',
      label: t('workspace.removeChosen', { count }),
      keys: LOCAL_KEYS.listRemove.keys[0],
      danger: true,
      ...blocked,
      onSelect: () => removeRows(chosen, title),
    },
    { id: 'clear', label: t('workspace.clearSelection'), keys: LOCAL_KEYS.listChooseNone.keys[0], onSelect: clearChosen },
  ];
}

/** Of a heading: most of it is about its whole section. */
export function sectionMenu({ item, title }: ItemDescription, context: RowMenuContext): MenuEntry[] {
  const t = getT();
  const { canChange, collapsed, toggleSection } = context;
  const rows = plain(context.rows);
  const block = sectionBlock(rows, item.id);
  // The block starts with the heading itself, which is not counted: WORSHIP, song and hymn give 2.
  const count = block.length - 1;
  // A lock on any row of the section blocks renaming, duplicating, moving and deleting; adding,
  // folding and scheduling do not look at it.
  const blocked = blockedFor(
    context.rows.filter((row) => block.includes(row.item.id)),
    context,
  );
  const move = (id: 'moveUp' | 'moveDown', step: -1 | 1): MenuEntry => {
    // Null means that there is nothing to pass in that direction, which disables the entry even
    // when no row is locked.
    const gap = sectionMoveGap(rows, item.id, step);
    const label = t(`workspace.${id}`);
    return { id, label, why: blocked.why, disabled: blocked.disabled || gap === null, onSelect: () => gap !== null && moveTo(block, gap) };
  };
  return [
    { id: 'rename', label: t('workspace.rename'), ...blocked, onSelect: () => open({ kind: 'rename', target: 'item', id: item.id }) },
    {
      id: 'add',
      label: t('workspace.addItemsHere'),
      disabled: !canChange,
      why: context.why,
      onSelect: () => addHere(item.id, title),
    },
    { id: 'duplicate', label: t('workspace.duplicate'), ...blocked, onSelect: () => duplicate(block) },
    move('moveUp', -1),
    move('moveDown', 1),
    { id: 'fold', label: t(collapsed ? 'workspace.expand' : 'workspace.collapse'), onSelect: toggleSection },
    schedule(t('workspace.schedule'), { kind: 'section', headerId: item.id }, title),
    SEPARATOR,
    {
      kind: 'submenu',
      id: 'delete',
      label: t('workspace.deleteSection'),
      ...blocked,
      entries: [
        { id: 'heading', label: t('workspace.deleteHeadingOnly'), onSelect: () => act(() => orv.services.removeItems([item.id])) },
        {
          id: 'all',
          label: t('workspace.deleteSectionAll', { count }),
          danger: true,
          disabled: count === 0,
          onSelect: () => removeSection(block, title),
        },
      ],
    },
    properties(item.id),
  ];
}

interface Blocked {
  disabled: boolean;
  why: string | undefined;
}

/** Rows cannot be changed while somebody else changes one of them. */
function blockedFor(views: readonly ItemDescription[], { canChange, why }: RowMenuContext): Blocked {
  const holder = views.find(({ lockedBy }) => lockedBy)?.lockedBy;
  // The holder of a lock is named in preference to the general reason, even when the operator may
  // not change anything anyway.
  return { disabled: !canChange || Boolean(holder), why: holder ? getT()('studio.beingEditedTryAgain', { who: holder.name }) : why };
}

function moveMenu(label: string, context: RowMenuContext, ids: readonly string[], { disabled, why }: Blocked): MenuEntry {
  const entries = moveToEntries(context, ids);
  // Without another section to go to there are no entries, and the submenu is disabled rather than
  // opened empty.
  return { kind: 'submenu', id: 'move', label, why, disabled: disabled || entries.length === 0, entries };
}

/** The sections that the rows can go to; at their end, or above all of them. */
function moveToEntries({ rows: views }: RowMenuContext, ids: readonly string[]): MenuEntry[] {
  const t = getT();
  const rows = plain(views);
  // The sections that the rows are in now, with null for rows above every section. A place is
  // disabled only when all the rows share it: for rows from both WORSHIP and WORD the set has two
  // members, so both stay on offer. A heading among the ids counts towards the section before it,
  // since `sectionOf` looks only at earlier rows.
  const own = new Set(ids.map((id) => sectionOf(rows, id)));
  const already = (section: string | null) => ({ disabled: own.size === 1 && own.has(section), why: t('workspace.alreadyThere') });

  // A heading that is itself being moved is no goal: the end of its section would not stay put.
  const sections = sectionIds(rows).filter((id) => !ids.includes(id));
  if (sections.length === 0) return [];
  return [
    ...sections.map((id): MenuEntry => {
      const label = views.find(({ item }) => item.id === id)?.title ?? '';
      // The gap is counted in the order before the move: a heading at 1 with two items has its end
      // at 4.
      return { id, label, named: true, ...already(id), onSelect: () => moveToSection(ids, sectionEnd(rows, id)) };
    }),
    SEPARATOR,
    { id: 'above', label: t('workspace.aboveSections'), ...already(null), onSelect: () => moveTo(ids, beforeSections(rows)) },
  ];
}

async function moveToSection(ids: readonly string[], gap: number): Promise<void> {
  if (await moveTo(ids, gap)) announce(getT()('history.moveItems', { count: ids.length }));
}

/** `title` is that of a single row. */
export async function removeRows(ids: readonly string[], title: string): Promise<void> {
  const t = getT();
  if (!(await actOk(() => orv.services.removeItems([...ids])))) return;
  announce(ids.length > 1 ? t('history.removeItems', { count: ids.length }) : t('announce.removed', { title }));
}

/**
 * Asks first, because the rows go together with their heading. The question counts only the rows,
 * while the whole block is removed in one call.
 */
async function removeSection(block: readonly string[], title: string): Promise<void> {
  const question = getT()('workspace.deleteSectionConfirm', { title, count: block.length - 1 });
  if (await ask(question)) await act(() => orv.services.removeItems([...block]));
}

const duplicate = (ids: readonly string[]) => act(() => orv.services.duplicateItems([...ids]));

/** What is added from the library goes to the end of this section from now on. */
function addHere(headingId: string, section: string): void {
  const t = getT();
  setAddTarget(headingId);
  notify(t('workspace.addingTo', { section }));
  // The pane is found by its label, which must be the same translation as here; without such a
  // pane the focus stays where it is.
  const panes = [...document.querySelectorAll<HTMLElement>('[data-pane]')];
  panes.find(({ ariaLabel }) => ariaLabel === t('resources.label'))?.focus();
}

/**
 * Works on each member of the union separately, so every kind of target keeps its own fields and
 * loses only `serviceId`. Kinds without one become never and cannot be passed.
 */
type InService<Target> = Target extends { serviceId: string } ? Omit<Target, 'serviceId'> : never;

/**
 * The service id is read while the menu is built, not when the entry is chosen; callers say only
 * which rows are meant.
 */
const schedule = (label: string, target: InService<ScheduleTarget>, name: string): MenuEntry =>
  scheduleEntry(label, { target: { ...target, serviceId: openServiceId() }, name });

const properties = (itemId: string): MenuEntry => ({
  id: 'properties',
  label: getT()('workspace.properties'),
  onSelect: () => open({ kind: 'item', itemId }),
});
