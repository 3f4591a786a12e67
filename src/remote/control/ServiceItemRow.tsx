/*
 * Draws one item of the service, with its slides folded beneath. A press on the title sends its
 * first slide live, the chevron unfolds the slides, and a press on a slide sends that one. Whether
 * a row is open is kept in the row itself; the slides are asked for through `remote` and are not
 * part of the state.
 */
import { useState } from 'react';
import type { ApiItem, ApiSlide, ApiState } from '../../shared/remote/apiState.ts';
import { RemoteIcon } from '../kit/RemoteIcon.tsx';
import { useWithEachState } from '../kit/useWithEachState.ts';
import { firstTwoLines, itemLine } from '../kit/words.ts';
import type { Remote } from '../screen/remote.ts';
import { useT } from '../texts/remoteT.ts';
import styles from './ServiceItemRow.module.css';

export function ServiceItemRow({ item, state, remote }: { item: ApiItem; state: ApiState; remote: Remote }) {
  const t = useT();
  const { id, title, slideCount } = item;
  const [isOpen, setOpen] = useState(false);
  // A closed row passes null in place of a loader, so slides are asked for only by rows that are
  // open. The last argument lets the hook fold the row up again.
  const slides = useWithEachState(state, isOpen ? () => remote.slides(id) : null, () => setOpen(false));
  // Null means that another item is live, or none. 0 is the first slide, so this must be compared
  // with null and not tested for truth.
  const liveIndex = state.live?.itemId === id ? state.live.index : null;
  const goLive = (index: number) => remote.act('live', { itemId: id, index });

  // Without slides there is no chevron, yet the title still sends index 0. Until the slides are
  // there, an open row says that they are loading; an empty list counts as loaded and draws an
  // empty grid.
  return (
    <li className={`${styles.item} ${liveIndex === null ? '' : styles.live}`}>
      <div className={styles.row}>
        <button type="button" className={styles.main} onClick={() => goLive(0)}>
          <span className={styles.title}>
            {liveIndex !== null && <span className={styles.dot} role="img" aria-label={t('control.live')} />}
            {title}
          </span>
          <span className={styles.line}>{itemLine(t, item)}</span>
        </button>
        {slideCount > 0 && (
          <button
            type="button"
            className="button bare"
            aria-expanded={isOpen}
            aria-label={isOpen ? t('control.hideSlides', { title }) : t('control.showSlides', { title })}
            onClick={() => setOpen(!isOpen)}
          >
            <RemoteIcon name="chevron" className={isOpen ? styles.turned : ''} />
          </button>
        )}
      </div>
      {isOpen && !slides && <p className={`quiet ${styles.loading}`}>{t('control.loadingSlides')}</p>}
      {isOpen && slides && (
        <div className={styles.grid}>
          {slides.map((slide) => (
            <SlideButton key={slide.index} slide={slide} isLive={slide.index === liveIndex} onPress={() => goLive(slide.index)} />
          ))}
        </div>
      )}
    </li>
  );
}

/**
 * A slide without a label goes by its number, counted from 1: index 4 reads as number 5. For a
 * slide that is not live, `aria-current` is undefined, which leaves the attribute out.
 */
function SlideButton({ slide, isLive, onPress }: { slide: ApiSlide; isLive: boolean; onPress(): void }) {
  const t = useT();
  const { index, label, text } = slide;
  const color = slide.color ?? undefined;
  return (
    <button
      type="button"
      className={`${styles.slide} ${isLive ? styles.shown : ''}`}
      style={{ borderLeftColor: color }}
      aria-current={isLive || undefined}
      onClick={onPress}
    >
      <span className={styles.label} style={{ color }}>
        {label || t('control.slideNumber', { number: index + 1 })}
      </span>
      <span className={styles.words}>{firstTwoLines(text)}</span>
    </button>
  );
}
