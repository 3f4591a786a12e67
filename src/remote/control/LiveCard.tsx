import type { ApiState } from '../../shared/remote/apiState.ts';
import { Badge } from '../kit/Badge.tsx';
import { firstTextLine } from '../kit/words.ts';
import { useT } from '../texts/remoteT.ts';
import styles from './LiveCard.module.css';

export function LiveCard({ state: { live, layers, production } }: { state: ApiState }) {
  const t = useT();
  const slide = live?.slide;
  const color = slide?.color ?? undefined;
  const badges = [
    production.black && t('common.black'),
    production.logo && t('common.logo'),
    live && layers.slide === null && t('control.slideCleared'),
  ].filter((badge) => typeof badge === 'string');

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
      {badges.length > 0 && (
        <p className={styles.badges}>
          {badges.map((badge) => (
            <Badge key={badge}>{badge}</Badge>
          ))}
        </p>
      )}
      {slide?.label && (
        <p className={styles.label} style={{ color }}>
          {slide.label}
        </p>
      )}
      {live ? <p className={styles.text}>{slide?.text}</p> : <p className="quiet">{t('control.nothingLiveHint')}</p>}
      {live?.next && <UpNext {...live.next} />}
    </section>
  );
}

function UpNext({ label, text }: { label: string; text: string }) {
  const t = useT();
  const line = firstTextLine(text);
  return <p className="quiet cut">{label ? t('control.upNextWithLabel', { label, text: line }) : t('control.upNext', { text: line })}</p>;
}
