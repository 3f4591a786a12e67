import { type KeyboardEvent, type PointerEvent, type ReactNode, useRef, useState } from 'react';
import { SCRIPTURE_PANEL_WIDTH, type ScripturePanel } from '../../../shared/library/settings.ts';
import { useT } from '../../kit/useT.ts';
import styles from './ScriptureDock.module.css';
import { saveScripturePanel } from './scripturePanel.ts';

interface ResizeEdgeProps extends Pick<ScripturePanel, 'side' | 'width'> {
  children: ReactNode;
}

const { min, max } = SCRIPTURE_PANEL_WIDTH;
const within = (width: number) => Math.min(max, Math.max(min, Math.round(width)));

/** Gives the panel its width, which the operator changes at the edge towards the workspace. */
export function ResizeEdge({ side, width, children }: ResizeEdgeProps) {
  const t = useT();
  const panel = useRef<HTMLDivElement>(null);
  /** What he sets, until it is saved. */
  const [own, setOwn] = useState<number | null>(null);
  /** Where the pointer took the edge, how wide the panel was, and how wide it has made it since. */
  const hold = useRef<{ x: number; from: number; width: number }>(null);
  const shown = own ?? width;
  /** A way to the right makes a panel on the left wider. */
  const direction = side === 'left' ? 1 : -1;

  async function save(next: number): Promise<void> {
    setOwn(next);
    await saveScripturePanel({ width: next });
    setOwn((now) => (now === next ? null : now));
  }
  function take(event: PointerEvent<HTMLElement>): void {
    if (event.button !== 0 || !panel.current) return;
    event.currentTarget.setPointerCapture(event.pointerId);
    const { offsetWidth } = panel.current;
    hold.current = { x: event.clientX, from: offsetWidth, width: offsetWidth };
  }
  function move({ clientX }: PointerEvent): void {
    if (!hold.current) return;
    hold.current.width = within(hold.current.from + (clientX - hold.current.x) * direction);
    setOwn(hold.current.width);
  }
  function release(): void {
    if (hold.current) void save(hold.current.width);
    hold.current = null;
  }
  function press(event: KeyboardEvent): void {
    const step = (event.shiftKey ? 80 : 20) * direction;
    const next = { ArrowRight: shown + step, ArrowLeft: shown - step, Home: min, End: max }[event.key];
    if (next === undefined) return;
    event.preventDefault();
    void save(within(next));
  }

  return (
    <div ref={panel} className={`${styles.panel} ${styles[side]}`} style={{ '--width': `${shown}px` }}>
      {/* biome-ignore lint/a11y/useSemanticElements: a line that can be moved has a value, which hr has not */}
      <div
        role="separator"
        tabIndex={0}
        aria-orientation="vertical"
        aria-label={t('scripture.resize')}
        aria-valuemin={min}
        aria-valuemax={max}
        aria-valuenow={shown}
        className={styles.edge}
        onPointerDown={take}
        onPointerMove={move}
        onLostPointerCapture={release}
        onKeyDown={press}
      />
      {children}
    </div>
  );
}
