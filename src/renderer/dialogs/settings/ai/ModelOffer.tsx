/*
 * Presents an offered speech model in a box: its name, the reason in words, and the buttons to
 * answer with, which come from the listening view and need only the model's kind.
 */
import type { SpeechModelOffer } from '../../../../shared/listening/speechModels.ts';
import { useT } from '../../../kit/useT.ts';
import { ModelOfferButtons } from '../../../live/listening/ModelOfferButtons.tsx';
import { MODEL_NAMES, offerText } from '../../../live/listening/modelWords.ts';
import styles from './AiPanel.module.css';

/** A speech model that would help. */
export function ModelOffer({ offer }: { offer: SpeechModelOffer }) {
  const t = useT();
  // Used twice, as the visible heading and as the name of the section for screen readers.
  const title = t('speechModels.offerTitle', { name: t(MODEL_NAMES[offer.kind]) });
  return (
    <section className={styles.offer} aria-label={title}>
      <b>{title}</b>
      <p>{offerText(offer, t)}</p>
      <div className={styles.buttons}>
        <ModelOfferButtons kind={offer.kind} />
      </div>
    </section>
  );
}
