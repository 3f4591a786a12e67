/*
 * Lays out one `ApiState` for the platform, from the urgent to the incidental: a message, the
 * times, the marks of the current slide, its words, what comes next, and the notes. It holds no
 * state, so whoever renders it must pass a new state and a new `now` to move it on. Blackness and
 * clearing add badges and never touch the words, which come straight from `live.slide`.
 */
import type { ApiState } from '../../shared/remote/apiState.ts';
import { Badge } from '../kit/Badge.tsx';
import { FittedText } from '../kit/FittedText.tsx';
import { isCleared, stageMessage } from '../kit/shownState.ts';
import { useT } from '../texts/remoteT.ts';
import { StageMessage } from './StageMessage.tsx';
import { StageTimes } from './StageTimes.tsx';
import styles from './StageView.module.css';

/** For who stands on the platform. The words stay while the hall sees none, and badges tell of it. */
export function StageView({ state, now }: { state: ApiState; now: number }) {
  const t = useT();
  const { live, production, timers } = state;
  // Without anything live this and `next` are undefined. The fitted texts are then given an empty
  // string and stay in place, while label and notes drop out.
  const slide = live?.slide;
  const next = live?.next;
  const message = stageMessage(state);

  return (
    <div className={styles.stage}>
      {message && <StageMessage message={message} />}
      <StageTimes timers={timers} now={now} />
      <p className={styles.marks}>
        {slide?.label && <strong style={{ color: slide.color ?? undefined }}>{slide.label}</strong>}
        <span className="quiet cut">{live?.title ?? t('common.nothingLive')}</span>
        {production.black && <Badge>{t('common.black')}</Badge>}
        {isCleared(state) && <Badge>{t('stage.cleared')}</Badge>}
      </p>
      <FittedText text={slide?.text ?? ''} minSize={16} maxSize={88} className={styles.words} />
      <section className={styles.next}>
        <h2 className="quiet cut">{next?.label ? t('common.nextWithLabel', { label: next.label }) : t('common.next')}</h2>
        <FittedText text={next?.text ?? ''} minSize={12} maxSize={34} className={styles.nextWords} />
      </section>
      {/* Other notes begin at their first line. */}
      {slide?.notes && (
        <p key={`${live?.itemId} ${live?.index}`} dir="auto" className={styles.notes}>
          {slide.notes}
        </p>
      )}
    </div>
  );
}
