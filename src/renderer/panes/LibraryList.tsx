/*
 * Shows the library entries a search found, with a selection over them and a bar for the chosen
 * ones. The ids in their order feed the selection and their count feeds the roving focus, and both
 * meet again in the props of the list and of each row. The first rows are drawn at once and the
 * rest from a deferred copy of the same entries, so typing isn't held up by a long list. Rows are
 * memoized and hand their actions back to the caller.
 */
import { memo, useDeferredValue, useLayoutEffect, useMemo, useRef } from 'react';
import type { Translator } from '../../i18n/translator.ts';
import { addToService } from '../shell/addToService.ts';
import { Icon, type IconName } from '../shell/Icon.tsx';
import { type RovingItem, useRoving } from '../shell/useRoving.ts';
import { useSelection } from '../shell/useSelection.ts';
import { useT } from '../shell/useT.ts';
import styles from './LibraryList.module.css';
import { RowActions } from './RowActions.tsx';
import { RESOURCE_KEYS, type Resource, resourceProps } from './resourceProps.ts';
import { SelectionBar } from './SelectionBar.tsx';

/** A song or a presentation. */
export interface LibraryEntry extends Resource {
  second: string;
  /** What a screen reader says of the row. */
  spoken: string;
}

export interface Found {
  entries: LibraryEntry[];
  /** What they were found by. */
  search: string;
}

interface RowDoes {
  icon: IconName;
  onEdit: (id: string) => void;
  onDelete: (entry: LibraryEntry) => void;
  deleteBlocked: string | undefined;
}

interface LibraryListProps extends RowDoes {
  label: string;
  /** Null until the first answer. */
  found: Found | null;
  /** What stands there when there are none. */
  empty: string;
}

/** More than a pane has room for. */
const FIRST_ROWS = 40;
/**
 * One shared array, so that the entries stay the same object from render to render before the
 * first answer. A new [] each time would make the order be worked out again.
 */
const NOTHING: Found['entries'] = [];

export function LibraryList({ label, found, empty, ...does }: LibraryListProps) {
  const t = useT();
  const list = useRef<HTMLUListElement | null>(null);
  const { search = null, entries: resources = NOTHING } = found ?? {};
  const order = useMemo(() => resources.map(({ id }) => id), [resources]);
  const roving = useRoving(resources.length);
  const selection = useSelection(order);
  const { setActive } = roving;
  // biome-ignore lint/correctness/useExhaustiveDependencies: another search begins at the top
  useLayoutEffect(() => {
    // Hangs on the search alone: new entries for the same search leave the scroll position and the
    // active row where they are. As a layout effect it runs before the new rows are painted.
    list.current?.scrollTo(0, 0);
    setActive(0);
  }, [search]);

  // What was searched for is seen at once; the rows further down come right after, unless the operator types on.
  const later = useDeferredValue(resources);

  // The index counts through the whole list, since the roving focus knows one row of buttons: the
  // first deferred row is 0 in its slice and gets 40 + 0 = 40. A single selected row isn't marked
  // as chosen.
  const row = (entry: LibraryEntry, index: number) => (
    <Row key={entry.id} t={t} entry={entry} chosen={selection.count > 1 && selection.has(entry.id)} {...does} {...roving.item(index)} />
  );

  // Only an answer without entries gets the empty text; while found is null an empty list stands
  // here. The return comes after the hooks, which must run in the same order each time.
  if (found?.entries.length === 0) return <p className="empty">{empty}</p>;
  return (
    <>
      <ul
        ref={(element) => {
          // The element is needed twice, here for scrolling and by the roving focus.
          list.current = element;
          roving.ref(element);
        }}
        className={`scroll ${styles.list}`}
        aria-label={label}
        {...resourceProps({ resources, roving, selection })}
      >
        {resources.slice(0, FIRST_ROWS).map(row)}
        {later.slice(FIRST_ROWS).map((entry, index) => row(entry, FIRST_ROWS + index))}
      </ul>
      <SelectionBar resources={resources} selection={selection} />
    </>
  );
}

interface RowProps extends RowDoes, RovingItem {
  t: Translator;
  entry: LibraryEntry;
  /** With others. */
  chosen: boolean;
}

/**
 * A row is skipped while its props are the same, so a caller that passes new onEdit or onDelete
 * functions on each render has every row drawn again.
 */
const Row = memo(function Row({ t, entry, chosen, icon, onEdit, onDelete, deleteBlocked, ...item }: RowProps) {
  const { id, label, second, spoken, draft } = entry;
  return (
    <li className={`row ${styles.row}`} data-state={chosen ? 'chosen' : undefined}>
      <Icon name={icon} />
      <button
        type="button"
        className="what"
        aria-label={chosen ? `${spoken}, ${t('workspace.stateSelected')}` : spoken}
        aria-keyshortcuts={RESOURCE_KEYS}
        data-i18n-skip
        {...item}
      >
        <span className="title cut">{label}</span>
        <span className="second cut">{second}</span>
      </button>
      <RowActions
        t={t}
        name={label}
        tabIndex={item.tabIndex}
        onAdd={() => addToService(draft, label)}
        onEdit={() => onEdit(id)}
        onDelete={() => onDelete(entry)}
        deleteBlocked={deleteBlocked}
      />
    </li>
  );
});
