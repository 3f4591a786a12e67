/*
 * Draws the groups of a reading as one listbox and handles the events on the list itself, tracing
 * each to its row by the number in `data-roving`. That number runs on through all groups, so the
 * order drawn has to be that of `rowsOf`. Clicks and arrow keys only tell the reader which run to
 * choose, and the new reading comes back through the props. The chosen verses leave by
 * `onPreview`, `onAdd`, `sendLive` or a drag.
 */
import { type KeyboardEvent, type MouseEvent, type PointerEvent, useEffect, useLayoutEffect, useMemo, useRef } from 'react';
import { ctrlOf, spokenKeys } from '../../kit/keys.ts';
import { beginDrag, justDropped } from '../../kit/lists/drag.ts';
import { extendSelection } from '../../kit/lists/selection.ts';
import { useRoving } from '../../kit/lists/useRoving.ts';
import { sendLive } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import type { ChosenVerses } from './chosenVerses.ts';
import { chosenRows, groupsOf, isWithin, type Reading, rowsOf } from './reading.ts';
import type { ScriptureReader } from './ScriptureReader.ts';
import styles from './VerseList.module.css';
import { VerseOption } from './VerseOption.tsx';

/** The next chapter is read when the list is scrolled so near to its end. */
const PX_AHEAD = 200;
const KEYS = spokenKeys('verses', 'listPreview', 'listAdd');

interface VerseListProps {
  reader: ScriptureReader;
  reading: Reading;
  /** Null while what is chosen cannot be shown. */
  verses: ChosenVerses | null;
  onPreview: (verses: ChosenVerses) => void;
  onAdd: (verses: ChosenVerses) => void;
}

export function VerseList({ reader, reading, verses, onPreview, onAdd }: VerseListProps) {
  const t = useT();
  const list = useRef<HTMLDivElement>(null);
  const { found, chapters, books, run, active, heard, reveal } = reading;
  // Rows are looked up by identity here, with `indexOf` and `includes`, so they must be the very
  // objects of the reading, not copies.
  const rows = useMemo(() => rowsOf({ found, chapters }), [found, chapters]);
  const chosen = chosenRows(rows, run);
  const roving = useRoving(rows.length, active ? Math.max(0, rows.indexOf(active)) : 0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each wish
  useLayoutEffect(() => {
    if (!reveal) return;
    // A row that is not listed gives -1, which matches no option, and the list stays where it is.
    const option = list.current?.querySelector(`[data-roving="${rows.indexOf(reveal.row)}"]`);
    option?.scrollIntoView({ block: reveal.block });
  }, [reveal]);

  function readOn() {
    const element = list.current;
    // With 500 px in sight of 2000, reading on begins once `scrollTop` exceeds 1300.
    if (element && element.scrollTop + element.clientHeight > element.scrollHeight - PX_AHEAD) reader.readOn();
  }
  // A short chapter leaves nothing to scroll.
  // biome-ignore lint/correctness/useExhaustiveDependencies: whenever there is more to see
  useEffect(readOn, [chapters, books]);

  /** For an event on a verse, not beside it. */
  const rowAt = ({ target }: { target: EventTarget }) => {
    const option = target instanceof Element ? target.closest<HTMLElement>('[data-roving]') : null;
    // Beside a verse the number is NaN, which finds no row.
    return rows[Number(option?.dataset.roving)];
  };

  function click(event: MouseEvent) {
    const row = rowAt(event);
    // Shift keeps the anchor while the run is still listed; without one the clicked row is both
    // ends. The click that ends a drag chooses nothing.
    if (row && !justDropped()) reader.choose({ anchor: event.shiftKey && run && chosen.length > 0 ? run.anchor : row, end: row });
  }
  function doubleClick(event: MouseEvent) {
    const row = rowAt(event);
    // The whole run goes out, not just the row under the pointer, so that row has to be part of
    // it.
    if (verses && row && chosen.includes(row)) void sendLive({ draft: verses.draft });
  }
  function take(event: PointerEvent) {
    const row = rowAt(event);
    // A press on a row outside the run starts no drag, since the drag would carry other verses
    // than the one pressed.
    if (!verses || !row || !chosen.includes(row)) return;
    const { draft, label, excerpt } = verses;
    beginDrag(event.nativeEvent, { kind: 'resource', drafts: [draft], label, excerpt });
  }
  function press(event: KeyboardEvent) {
    if (event.key === 'Enter') {
      event.preventDefault();
      // A held Enter acts once, though its default stays prevented at each repeat.
      if (verses && !event.repeat) (ctrlOf(event) ? onAdd : onPreview)(verses);
      return;
    }
    const chosenNow = run && chosen.length > 0;
    // With no listed run, the keys start from the row that the Tab key comes to.
    const [anchor, end] = chosenNow ? [rows.indexOf(run.anchor), rows.indexOf(run.end)] : [roving.active, roving.active];
    const next = extendSelection(event, anchor, end, rows.length);
    const [from, to] = next ? [rows[next.anchor], rows[next.end]] : [];
    // Keys that move nothing, and an empty list, leave the event alone.
    if (!next || !from || !to) return;
    event.preventDefault();
    reader.choose({ anchor: from, end: to });
    // The focus follows the moving end; the anchor stays behind.
    roving.focusItem(next.end);
  }

  // Starts anew at each render and is not reset between groups: after a group of 36 rows, numbered
  // 0 to 35, the next begins at 36.
  let index = -1;
  return (
    <div
      ref={(element) => {
        list.current = element;
        roving.ref(element);
      }}
      role="listbox"
      tabIndex={-1}
      aria-label={t('scripture.verses')}
      aria-multiselectable="true"
      aria-keyshortcuts={KEYS}
      className={`scroll ${styles.list}`}
      data-found={found ? '' : undefined}
      data-i18n-skip
      onScroll={readOn}
      onClick={click}
      onDoubleClick={doubleClick}
      onPointerDown={take}
      onKeyDown={press}
    >
      {groupsOf(reading).map(({ key, heading, rows: verses }) => (
        <div key={key}>
          <p aria-hidden="true" className={styles.heading}>
            {heading}
          </p>
          {verses.map((row, place) => {
            index++;
            return (
              <VerseOption
                key={row.ref.verse}
                row={row}
                heading={place === 0 ? heading : null}
                selected={chosen.includes(row)}
                heard={!found && heard !== null && isWithin(row.ref, heard)}
                {...roving.item(index)}
              />
            );
          })}
        </div>
      ))}
    </div>
  );
}
