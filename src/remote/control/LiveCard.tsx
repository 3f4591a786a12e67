/*
 * Shows what is live: title, place in the item, marks, the slide's words and what comes next. It
 * only reads the state and sends nothing. The lines for marks, text and next are drawn even when
 * they have nothing to say, so the card keeps its parts with no item live.
 */
import type { ApiState } from '../../shared/remote/apiState.ts';
import { Badge } from '../kit/Badge.tsx';
import { isCleared } from '../kit/shownState.ts';
import { firstTextLine } from '../kit/words.ts';
import { type PhoneTranslator, useT } from '../texts/remoteT.ts';
import styles from './LiveCard.module.css';

/** Always of one height: the buttons beneath stay where the thumb knows them. */
export function LiveCard({ state }: { state: ApiState }) {
  const t = useT();
  const { live, production } = state;
  const slide = live?.slide;
  // The state says null for no colour, while a style takes undefined; then there is no stripe and
  // the label inherits its colour.
  const color = slide?.color ?? undefined;
  // Each entry is a text or false, and the filter drops the false ones. Several can stand at once,
  // always in this order.
  const badges = [
    production.black && t('common.black'),
    production.logo && t('common.logo'),
    isCleared(state) && t('control.slideCleared'),
  ].filter((badge) => typeof badge === 'string');

  // The index counts from 0 and is shown from 1: index 2 of 12 slides reads 3/12. An item without
  // slides gets no place at all, where it would otherwise read 1/0.
  return (
    <section className={`card ${styles.live}`} aria-label={t('control.live')}>
      {color && <span className={styles.stripe} style={{ background: color }} />}
      <header className={styles.head}>
        <span className={styles.onAir}>{t('control.live')}</span>
        <h2 className="cut">{live?.title ?? t('common.nothingLive')}</h2>
        {live && live.slideCount > 0 && (
          <span className={styles.place}>
            {live.index + 1}/{live.slideCount}
          </span>
        )}
      </header>
      <p className={styles.marks}>
        {badges.map((badge) => (
          <Badge key={badge}>{badge}</Badge>
        ))}
        <span className="cut" style={{ color }}>
          {slide?.label}
        </span>
      </p>
      {/* Another slide begins at its first line, however far the last one was scrolled. */}
      <p key={`${live?.itemId} ${live?.index}`} className={live ? styles.text : `quiet ${styles.text}`}>
        {live ? slide?.text : t('control.nothingLiveHint')}
      </p>
      <p className="quiet cut">{live?.next && upNext(t, live.next)}</p>
    </section>
  );
}

/**
 * An empty label picks the sentence without one, so no gap or stray mark is left where it would
 * stand.
 */
function upNext(t: PhoneTranslator, { label, text }: { label: string; text: string }): string {
  const line = firstTextLine(text);
  return label ? t('control.upNextWithLabel', { label, text: line }) : t('control.upNext', { text: line });
}
