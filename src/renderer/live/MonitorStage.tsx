import { type ReactNode, type RefObject, useLayoutEffect, useRef } from 'react';
import type { ShowPosition } from '../../shared/show/showState.ts';
import styles from './MonitorStage.module.css';

/** How wide a monitor is, by the room of its pane. Whatever belongs to it takes the same width: `var(--monitor)`. */
export const MONITOR_WIDTH = 'min(100cqw, 560px, 60cqh * 16 / 9)';
export const MONITOR_WIDTH_LARGE = 'min(100cqw, 900px, 60cqh * 16 / 9)';
/** Without a grid of slides under it. */
export const MONITOR_WIDTH_FULL = 'min(100cqw, 1600px, 75cqh * 16 / 9)';

interface MonitorStageProps {
  width: string;
  monitor: ReactNode;
  /** What the monitor shows: what comes next, what people see now, or that they see nothing. */
  frame?: 'preview' | 'onAir' | 'offAir';
  /** What it is about: each item is seen from its top on. */
  position?: ShowPosition | null | undefined;
  ref?: RefObject<HTMLDivElement | null>;
  /** A line of buttons that stays with the monitor, whatever comes under it. */
  strip?: ReactNode;
  /** Scrolls under the monitor. */
  children?: ReactNode;
}

export function MonitorStage({ width, monitor, frame = 'preview', position, ref, strip, children }: MonitorStageProps) {
  const own = useRef<HTMLDivElement>(null);
  const stage = ref ?? own;
  const item = position && (position.serviceItemId ?? position.item.title);
  // The slide that is shown may have the same place as that of the item before: the grid then has no reason to scroll to it.
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each item
  useLayoutEffect(() => {
    stage.current?.scrollTo({ top: 0 });
    stage.current?.querySelector('[role="option"][aria-selected="true"]')?.scrollIntoView({ block: 'nearest' });
  }, [item]);

  return (
    <div ref={stage} className={`scroll ${styles.stage}`} style={{ '--monitor': width }}>
      <div className={styles.screen}>
        <div className={`${styles.monitor} ${styles[frame]}`}>{monitor}</div>
        {strip && <div className={styles.strip}>{strip}</div>}
      </div>
      {children}
    </div>
  );
}
