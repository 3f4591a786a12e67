/*
 * Shows the verses that were heard as a row of chips, and decides once for each new one whether to
 * go to it. The first detection in the list is taken for the newest. If following is on and the
 * operator is not busy, it is shown at once; otherwise it becomes an offer with a button. The id
 * last dealt with is kept in the studio store, the offer only in this component.
 */
import { useEffect, useState } from 'react';
import type { VerseDetection } from '../../../shared/listening/detections.ts';
import type { PassageRef } from '../../../shared/scripture/passages.ts';
import { Check } from '../../kit/fields/Check.tsx';
import { setAiFollow, setAiVerseSeen, useStudio } from '../../kit/studio.ts';
import { ToolButton } from '../../kit/ToolButton.tsx';
import { parts } from '../../kit/texts.ts';
import { time } from '../../kit/times.ts';
import { useT } from '../../kit/useT.ts';
import { OUTCOME, OUTCOME_TONE } from '../../live/listening/detectionWords.ts';
import styles from './ScriptureTab.module.css';

/**
 * The most chips in the row; they are taken from the front of the list.
 */
const SHOWN = 12;

interface HeardBarProps {
  /** Asked when a verse is heard: whoever searches or chooses verses is not to be taken away from there. */
  isBusy: () => boolean;
  onShow: (passage: PassageRef) => void;
}

/** The verses that the AI has heard. The tab follows them by itself, or offers to. */
export function HeardBar({ isBusy, onShow }: HeardBarProps) {
  const t = useT();
  // The empty list is filled in outside the selector, so that the selector returns what is stored
  // and not a new array at each call.
  const detections = useStudio(({ state }) => state?.ai.detections) ?? [];
  const follow = useStudio(({ aiFollow }) => aiFollow);
  const [offer, setOffer] = useState<VerseDetection | null>(null);
  const [newest] = detections;

  // Used by the chips, the offer and following alike. Going to any verse withdraws a pending
  // offer, even when it was for another verse.
  function show({ ref }: VerseDetection) {
    setOffer(null);
    onShow(ref);
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: judged once, when it is heard
  useEffect(() => {
    // The id seen is read from the store at this moment and outlives the component, so that
    // mounting the tab again does not jump to a verse already dealt with.
    if (!newest || newest.id === useStudio.getState().aiVerseSeen) return;
    setAiVerseSeen(newest.id);
    // A replaced detection is marked as seen but neither shown nor offered; an earlier offer stays
    // as it is.
    if (newest.outcome === 'superseded') return;
    if (follow && !isBusy()) show(newest);
    else setOffer(newest);
  }, [newest?.id]);

  return (
    <>
      {detections.length > 0 && (
        <div className={`${styles.tools} ${styles.heard}`}>
          <span className="hint">{t('scripture.aiHeard')}</span>
          <ol className={`sideways ${styles.chips}`} aria-label={t('scripture.aiHeard')}>
            {detections.slice(0, SHOWN).map((detection) => (
              <li key={detection.id}>
                <Chip detection={detection} onShow={() => show(detection)} />
              </li>
            ))}
          </ol>
          <Check className="push" title={t('scripture.aiFollowHint')} checked={follow} onChange={setAiFollow}>
            {t('scripture.aiFollow')}
          </Check>
        </div>
      )}
      {offer && (
        <div className={styles.tools}>
          <p role="status">{t('scripture.aiDetected', { reference: offer.reference, translation: offer.translation })}</p>
          <button type="button" className="button small" onClick={() => show(offer)}>
            {t('scripture.aiShow')}
          </button>
          <ToolButton small name={t('common.close')} onClick={() => setOffer(null)}>
            ×
          </ToolButton>
        </div>
      )}
    </>
  );
}

function Chip({ detection, onShow }: { detection: VerseDetection; onShow: () => void }) {
  const t = useT();
  const { reference, translation, outcome, heardAt } = detection;
  // An outcome without a tone of its own takes the ink colour.
  return (
    <button
      type="button"
      className={`chip ${outcome === 'superseded' ? 'replaced' : ''}`}
      style={{ '--tone': OUTCOME_TONE[outcome] ?? 'var(--ink)' }}
      title={parts(time(t.locale, heardAt), translation, t(OUTCOME[outcome]))}
      data-i18n-skip
      onClick={onShow}
    >
      {reference}
    </button>
  );
}
