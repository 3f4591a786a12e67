import { type ReactNode, useEffect, useRef, useState } from 'react';
import { onceAMinute } from '../../../bridge/pageErrors.ts';
import { createLive } from '../../drawing/createLive.ts';
import type { LiveContents } from '../../drawing/LiveView.ts';
import { useLatest } from '../../kit/useLatest.ts';
import styles from './MonitorView.module.css';

/** A source may fail at each of its pictures. */
const logError = onceAMinute((problem) => orv.logError(problem));

interface MonitorLiveProps {
  content: LiveContents;
  /** Stands there until the first picture comes. */
  still: ReactNode;
  /** The shape that a web page wants for the pointer. */
  onPointer?: (cursor: string) => void;
}

/** A source that moves, without its sound. */
export function MonitorLive({ content, still, onPointer }: MonitorLiveProps) {
  const place = useRef<HTMLDivElement>(null);
  const [shown, setShown] = useState(false);
  const point = useLatest((cursor: string) => onPointer?.(cursor));
  // A push of the state brings the same source as another object.
  const source = JSON.stringify(content);

  useEffect(() => {
    const view = createLive(JSON.parse(source), orv, {
      onPicture: () => setShown(true),
      onError: (problem) => logError(`Studio monitor: ${problem}`),
      onPointer: point,
    });
    view.el.className = styles.plane ?? '';
    place.current?.append(view.el);
    return () => {
      view.stop();
      view.el.remove();
      setShown(false);
    };
  }, [source, point]);

  return (
    <div className={styles.plane} aria-hidden="true">
      {!shown && still}
      <div ref={place} className={styles.plane} />
    </div>
  );
}
