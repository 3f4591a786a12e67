import { Fragment, type KeyboardEvent, type PointerEvent, type ReactNode, useRef, useState } from 'react';
import { actOk, type Studio, useStudio } from '../kit/studio.ts';
import { useT } from '../kit/useT.ts';
import styles from './Split.module.css';
import { normalise, pairAt, resized, sizeByKey } from './sizes.ts';

interface SplitProps {
  /** Its sizes are saved under this name. */
  id: string;
  /** Side by side or one above the other. */
  direction: 'row' | 'col';
  /** Fractions, until the operator has set his own. */
  initial: readonly number[];
  children: readonly ReactNode[];
}

/** Panes with a line between each two, which the operator moves by mouse or keys. */
export function Split({ id, direction, initial, children }: SplitProps) {
  const savedIn = ({ state }: Studio) => state?.settings['workspace.sizes'][id];
  const saved = useStudio(savedIn);
  /** What the operator sets, until it is saved; `over` names the saved sizes over which it is shown. */
  const [own, setOwn] = useState<{ sizes: number[]; over: number[] | undefined | 'all' } | null>(null);
  const sizes = own && (own.over === 'all' || own.over === saved) ? own.sizes : normalise(saved ?? initial, children.length);

  async function save(next: number[]): Promise<void> {
    setOwn({ sizes: next, over: 'all' });
    const all = useStudio.getState().state?.settings['workspace.sizes'];
    const done = await actOk(() => orv.settings.set('workspace.sizes', { ...all, [id]: next }));
    // Sizes that could not be saved stay until others are.
    const rest = done ? null : { sizes: next, over: savedIn(useStudio.getState()) };
    setOwn((now) => (now?.sizes === next ? rest : now));
  }
  return (
    <div className={`${styles.split} ${styles[direction]}`}>
      {children.map((child, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the panes of a split never change places
        <Fragment key={index}>
          {index > 0 && (
            <Line
              direction={direction}
              sizes={sizes}
              index={index - 1}
              onDrag={(next) => setOwn({ sizes: next, over: 'all' })}
              onDone={save}
            />
          )}
          <div className={styles.cell} style={{ flexGrow: sizes[index] }}>
            {child}
          </div>
        </Fragment>
      ))}
    </div>
  );
}

interface LineProps {
  direction: SplitProps['direction'];
  sizes: readonly number[];
  /** Of the pane before it. */
  index: number;
  onDrag(sizes: number[]): void;
  onDone(sizes: number[]): void;
}

function Line({ direction, sizes, index, onDrag, onDone }: LineProps) {
  const t = useT();
  /** Where the pointer took hold of the line, how many pixels all panes have together, and the sizes that it has made since. */
  const hold = useRef<{ at: number; size: number; length: number; sizes: number[] }>(null);
  const across = direction === 'row';
  const pointerAt = (event: PointerEvent) => (across ? event.clientX : event.clientY);

  function take(event: PointerEvent<HTMLElement>): void {
    if (event.button !== 0) return;
    const { previousElementSibling, nextElementSibling } = event.currentTarget;
    const lengthOf = (pane: Element | null) => pane?.getBoundingClientRect()[across ? 'width' : 'height'] ?? 0;
    const length = (lengthOf(previousElementSibling) + lengthOf(nextElementSibling)) / pairAt(sizes, index);
    event.currentTarget.setPointerCapture(event.pointerId);
    hold.current = { at: pointerAt(event), size: sizes[index] ?? 0, length, sizes: [...sizes] };
  }
  function move(event: PointerEvent): void {
    if (!hold.current) return;
    const { at, size, length } = hold.current;
    hold.current.sizes = resized(hold.current.sizes, index, size + (pointerAt(event) - at) / length);
    onDrag(hold.current.sizes);
  }
  function release(): void {
    if (hold.current) onDone(hold.current.sizes);
    hold.current = null;
  }
  function press(event: KeyboardEvent): void {
    const size = sizeByKey(event, direction, sizes, index);
    if (size === null) return;
    event.preventDefault();
    onDone(resized(sizes, index, size));
  }

  return (
    // biome-ignore lint/a11y/useSemanticElements: a line that can be moved has a value, which hr has not
    <div
      role="separator"
      tabIndex={0}
      aria-orientation={across ? 'vertical' : 'horizontal'}
      aria-label={t(across ? 'workspace.resizeRow' : 'workspace.resizeCol')}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(((sizes[index] ?? 0) / pairAt(sizes, index)) * 100)}
      className={styles.line}
      onPointerDown={take}
      onPointerMove={move}
      onLostPointerCapture={release}
      onKeyDown={press}
    />
  );
}
