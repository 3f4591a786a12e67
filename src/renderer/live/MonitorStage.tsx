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
  /** The monitor shows what people see now. */
  live?: boolean;
  /** What it is about: each item is seen from its top on. */
  position?: ShowPosition | null | undefined;
  ref?: RefObject<HTMLDivElement | null>;
  /** Scrolls under the monitor. */
  children?: ReactNode;
}

export function MonitorStage({ width, monitor, live = false, position, ref, children }: MonitorStageProps) {
  const own = useRef<HTMLDivElement>(null);
  const stage = ref ?? own;
  const item = position && (position.serviceItemId ?? position.item.title);
  // Before the grid scrolls to the slide that is shown.
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each item
  useLayoutEffect(() => {
    stage.current?.scrollTo({ top: 0 });
  }, [item]);

  return (
    <div ref={stage} className={`scroll ${styles.stage}`} style={{ '--monitor': width }}>
      <div className={styles.screen}>
        <div className={`${styles.monitor} ${live ? styles.live : ''}`}>{monitor}</div>
      </div>
      {children}
    </div>
  );
}
