import { useLayoutEffect, useRef, useState } from 'react';
import type { ReadingLanguage } from '../../shared/remote/remoteMessages.ts';
import { captionDirection, type ShownCaption } from '../kit/captions.ts';
import { whenSized } from '../kit/whenSized.ts';
import { useT } from '../texts/remoteT.ts';
import styles from './CaptionLines.module.css';

/** Whoever is as near to the end as this, in pixels, reads along. */
const NEAR_END = 40;

interface Given {
  /** The oldest first. */
  lines: readonly ShownCaption[];
  language: ReadingLanguage;
  /** In pixels. */
  size: number;
}

/** The newest line stays in sight until the reader scrolls back. */
export function CaptionLines({ lines, language, size }: Given) {
  const t = useT();
  const region = useRef<HTMLElement>(null);
  const isFollowing = useRef(true);
  /** How far down the region was scrolled for its reader. */
  const end = useRef(0);
  const [isBehind, setBehind] = useState(false);
  const [lastFinal] = lines.filter(({ final }) => final).slice(-1);

  function toEnd() {
    if (!region.current) return;
    region.current.scrollTop = region.current.scrollHeight;
    end.current = region.current.scrollTop;
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: another line, or another size, moves the end
  useLayoutEffect(() => {
    if (!region.current) return;
    if (!isFollowing.current) setBehind(true);
    // Also when the phone is turned.
    return whenSized(region.current, () => isFollowing.current && toEnd());
  }, [lines, size]);

  function follow() {
    if (!region.current) return;
    const { scrollHeight, scrollTop, clientHeight } = region.current;
    // Another line may have come before the browser tells of this: the end moved, not the reader.
    if (isFollowing.current && scrollTop === end.current) return;
    isFollowing.current = scrollHeight - scrollTop - clientHeight < NEAR_END;
    if (isFollowing.current) setBehind(false);
    // The browser holds the place of who reads further up. At the end it would take a turned phone for a reader who scrolls.
    region.current.style.overflowAnchor = isFollowing.current ? 'none' : 'auto';
  }

  return (
    <div className={styles.frame}>
      <section
        ref={region}
        className={`scrolls ${styles.lines}`}
        aria-label={t('captions.region')}
        dir={captionDirection(language)}
        onScroll={follow}
      >
        {lines.length === 0 && (
          <p dir="ltr" className={styles.waiting}>
            {t('captions.waiting')}
          </p>
        )}
        {lines.map(({ id, text, final, language: spoken }) => (
          <p
            key={id}
            lang={spoken}
            dir={captionDirection(spoken)}
            className={`${styles.line} ${final ? '' : styles.unfinished}`}
            style={{ fontSize: size }}
          >
            {text}
            {!final && <span aria-hidden="true">…</span>}
          </p>
        ))}
      </section>
      <p className="spoken" aria-live="polite" lang={lastFinal?.language}>
        {lastFinal?.text}
      </p>
      {isBehind && (
        <button
          type="button"
          className={`button primary ${styles.latest}`}
          onClick={() => {
            isFollowing.current = true;
            setBehind(false);
            toEnd();
          }}
        >
          {t('captions.latest')}
        </button>
      )}
    </div>
  );
}
