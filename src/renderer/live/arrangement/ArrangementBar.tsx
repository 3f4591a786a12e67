import { type KeyboardEvent, type PointerEvent, useLayoutEffect, useRef, useState } from 'react';
import { LOCAL_KEYS } from '../../../shared/app/localKeys.ts';
import { SECTION_COLORS, type SongSection } from '../../../shared/library/songs.ts';
import { spokenKeys } from '../../kit/keys.ts';
import { beginDrag, type DragPayload, justDropped, useDropZone } from '../../kit/lists/drag.ts';
import { insertionIndexInline } from '../../kit/lists/insertionIndex.ts';
import { moveDelta, movedText, moveItem, reorderTarget } from '../../kit/lists/reorder.ts';
import { announce } from '../../kit/speech/announce.ts';
import { useT } from '../../kit/useT.ts';
import styles from './ArrangementBar.module.css';

interface ArrangementBarProps {
  /** While they are being renamed, they are known by their ids. */
  sections: readonly (Pick<SongSection, 'label' | 'type'> & { id?: string })[];
  /** Labels in the order in which they are sung; empty as the sections stand. */
  arrangement: readonly string[];
  /** Shows the new order at once. False when it could not be changed. */
  onChange: (arrangement: string[]) => boolean | Promise<boolean>;
  /** All in one line. */
  compact?: boolean;
}

/** The order in which a song is sung: its parts are dragged, moved by keys, repeated and removed. */
export function ArrangementBar({ sections, arrangement, onChange, compact = false }: ArrangementBarProps) {
  const t = useT();
  const bar = useRef<HTMLFieldSetElement>(null);
  /** What is dragged comes from this bar: that of another song has other parts. */
  const dragging = useRef(false);
  /** Changes that are not done yet. */
  const changing = useRef(0);
  /** The chip that gets the focus when the changed order is there. */
  const focusNext = useRef<number | null>(null);
  const [insertAt, setInsertAt] = useState<number | null>(null);
  const order = arrangement.length > 0 ? arrangement : sections.map(({ label }) => label);
  const total = order.length;
  const shown = order.join('\n');

  const placeOf = (x: number, y: number) => insertionIndexInline(bar.current?.querySelectorAll('li') ?? [], x, y);
  const row = useDropZone({
    accepts: ({ kind }) => kind === 'arrangement' && dragging.current,
    hover: (_payload, x, y) => setInsertAt(placeOf(x, y)),
    leave: () => setInsertAt(null),
    drop: (payload, x, y) => void drop(payload, placeOf(x, y)),
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when another order is shown
  useLayoutEffect(() => {
    if (focusNext.current !== null) bar.current?.querySelectorAll<HTMLElement>(`.${styles.move}`)[focusNext.current]?.focus();
    focusNext.current = null;
  }, [shown]);

  async function change(next: string[], focus: number | null, said?: string): Promise<void> {
    changing.current++;
    focusNext.current = focus;
    const changed = await onChange(next);
    changing.current--;
    if (!changed) focusNext.current = null;
    else if (said) announce(said);
  }

  async function drop(payload: DragPayload, at: number): Promise<void> {
    if (payload.kind !== 'arrangement') return;
    const { index, section } = payload;
    const next = section === undefined ? moveItem(order, index, index < at ? at - 1 : at) : order.toSpliced(at, 0, section);
    if (next.join('\n') !== shown) await change(next, null);
  }

  function press(event: KeyboardEvent, index: number, label: string) {
    const delta = moveDelta(event, 'horizontal');
    const removes = event.key === 'Delete' || event.key === 'Backspace';
    if (delta === null && !removes) return;
    event.preventDefault();
    event.stopPropagation();
    // A key that is held down goes on when the change is done; single presses all count.
    if (event.repeat && changing.current > 0) return;
    if (delta === null) {
      void change(order.toSpliced(index, 1), Math.min(index, total - 2), t('songs.removedFromOrder', { label }));
      return;
    }
    const to = reorderTarget(index, delta, total);
    if (to !== null) void change(moveItem(order, index, to), to, movedText(t, label, to, total));
  }

  function drag(event: PointerEvent, payload: { index: number; label: string; section?: string }) {
    const start = (on: boolean) => () => {
      dragging.current = on;
    };
    beginDrag(event, { kind: 'arrangement', ...payload }, { onStart: start(true), onEnd: start(false) });
  }

  const tint = (type: SongSection['type'] = 'other') => ({ '--section': SECTION_COLORS[type] });
  return (
    <fieldset ref={bar} className={compact ? `sideways ${styles.compact}` : styles.bar} aria-label={t('songs.arrangement')}>
      <ul ref={row} className={styles.order} aria-label={t('songs.songOrder')}>
        {order.map((label, index) => (
          <li
            // biome-ignore lint/suspicious/noArrayIndexKey: a part may come several times, and the focus stays at its place
            key={index}
            className={styles.part}
            style={tint(sections.find((section) => section.label === label)?.type)}
            data-before={insertAt === index || undefined}
            data-after={(insertAt === total && index === total - 1) || undefined}
          >
            <button
              type="button"
              className={styles.move}
              aria-label={t('songs.chip', { label, n: index + 1, total })}
              aria-keyshortcuts={spokenKeys('chipMove', 'listRemove')}
              title={t('songs.chipHint', { keys: LOCAL_KEYS.chipMove.keys.join(' / '), del: LOCAL_KEYS.listRemove.keys[0] })}
              onPointerDown={(event) => drag(event, { index, label })}
              onKeyDown={(event) => press(event, index, label)}
            >
              <span data-i18n-skip>{label}</span>
            </button>
            <button
              type="button"
              className={styles.remove}
              tabIndex={-1}
              aria-label={t('songs.removeChip', { label, n: index + 1, total })}
              onClick={() => change(order.toSpliced(index, 1), null)}
            >
              ×
            </button>
          </li>
        ))}
        {total === 0 && <li className="hint">{t('songs.empty')}</li>}
      </ul>
      <div className={styles.add}>
        <span className="hint">{t('songs.add')}</span>
        {sections.map(({ label, type, id = label }) => (
          <button
            key={id}
            type="button"
            className={styles.section}
            style={tint(type)}
            aria-label={t('songs.addToOrder', { label })}
            onPointerDown={(event) => drag(event, { index: -1, label, section: label })}
            onClick={() =>
              justDropped() || change([...order, label], null, t('songs.addedToOrder', { label, n: total + 1, total: total + 1 }))
            }
          >
            <span data-i18n-skip>{label}</span>
          </button>
        ))}
        {arrangement.length > 0 && (
          <button type="button" className="button quiet small" onClick={() => change([], null)}>
            {t('songs.useSectionOrder')}
          </button>
        )}
      </div>
    </fieldset>
  );
}
