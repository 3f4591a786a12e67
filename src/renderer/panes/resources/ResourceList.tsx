import { type ReactElement, useLayoutEffect, useMemo, useRef } from 'react';
import type { Orientation } from '../../kit/lists/rovingIndex.ts';
import { type RovingItem, useRoving } from '../../kit/lists/useRoving.ts';
import { useSelection } from '../../kit/lists/useSelection.ts';
import { useWholeList } from '../../kit/lists/useWholeList.ts';
import type { MenuEntry } from '../../kit/menus/menu.ts';
import { useLatest } from '../../kit/useLatest.ts';
import styles from './ResourceList.module.css';
import { type Resource, resourceProps } from './resourceProps.ts';
import { SelectionBar } from './SelectionBar.tsx';

export interface Found<Shown extends Resource> {
  resources: Shown[];
  /** What they were found by. */
  search: string;
}

/** Stays equal while nothing of the row changes. */
export interface ResourceRow<Shown extends Resource> extends RovingItem {
  resource: Shown;
  /** How many are chosen; 0 unless this row is one of several. */
  chosen: number;
  menuFor: (resource: Shown) => MenuEntry[];
}

interface ResourceListProps<Shown extends Resource> {
  label: string;
  /** Null until the first answer. */
  found: Found<Shown> | null;
  /** What stands there when there are none. */
  empty: string;
  className?: string | undefined;
  orientation?: Orientation;
  /** Draws an `li`, with a key. */
  row: (row: ResourceRow<Shown>) => ReactElement;
  /** Where a click or Enter does something else than to show it in Preview. */
  onPick?: (resource: Shown) => unknown;
  /** `chosen` are those in the order of the list. */
  menu?: (resource: Shown, chosen: readonly Shown[], clearChosen: () => void) => MenuEntry[];
}

/** More than a pane has room for. */
const FIRST_ROWS = 40;

/** What was found in the library, to be previewed, chosen, dragged and added to the service. */
export function ResourceList<Shown extends Resource>(props: ResourceListProps<Shown>) {
  const { label, found, empty, className = '', orientation, row, onPick, menu } = props;
  const list = useRef<HTMLUListElement>(null);
  const resources = useMemo(() => found?.resources ?? [], [found]);
  const order = useMemo(() => resources.map(({ id }) => id), [resources]);
  const roving = useRoving(resources.length, null, orientation);
  const selection = useSelection(order);
  const menuFor = useLatest((resource: Shown) => {
    const chosen = resources.filter(({ id }) => selection.has(id));
    return menu?.(resource, chosen, selection.clear) ?? [];
  });
  const rows = useWholeList(found?.search) ? resources : resources.slice(0, FIRST_ROWS);

  const { ref, setActive } = roving;
  useLayoutEffect(() => ref(list.current));
  // biome-ignore lint/correctness/useExhaustiveDependencies: another search begins at the top
  useLayoutEffect(() => {
    list.current?.scrollTo(0, 0);
    setActive(0);
  }, [found?.search]);

  const draw = (resource: Shown, index: number) =>
    row({ resource, chosen: selection.countWith(resource.id), menuFor, ...roving.item(index) });
  if (found?.resources.length === 0) return <p className="empty">{empty}</p>;
  return (
    <>
      <ul
        ref={list}
        className={`scroll ${styles.list} ${className}`}
        aria-label={label}
        {...resourceProps({ resources, roving, selection, onPick, menuFor: menu && menuFor })}
      >
        {rows.map(draw)}
      </ul>
      <SelectionBar resources={resources} selection={selection} />
    </>
  );
}
