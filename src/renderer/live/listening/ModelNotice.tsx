/*
 * Shows one of two notices about speech models, or nothing. A running download comes before an
 * offer, so an offer waits until no download is under way. Both follow the studio state, and the
 * buttons merely send requests.
 */
import { formatBytes } from '../../../shared/library/formatBytes.ts';
import { act, useStudio } from '../../kit/studio.ts';
import { percentText } from '../../kit/texts.ts';
import { useT } from '../../kit/useT.ts';
import { ModelOfferButtons } from './ModelOfferButtons.tsx';
import { isRunning, MODEL_NAMES, shareOf } from './modelWords.ts';
import styles from './SuggestionBar.module.css';

/** Offers a speech model that would help, and shows how far its download is. */
export function ModelNotice() {
  const t = useT();
  // The first running model counts; a second one would show after it is done.
  const running = useStudio(({ state }) => state?.ai.models.find(isRunning));
  const offer = useStudio(({ state }) => state?.ai.modelOffer);
  if (running?.download) {
    const { kind, download } = running;
    // While the finished file is being verified, the percentage and the cancel button give way to
    // a plain message.
    const isChecked = download.stage === 'verifying';
    const percent = percentText(download.done, download.total, t);
    return (
      <div className={`${styles.notice} ${styles.spare}`}>
        <p className="cut">
          {isChecked ? t('speechModels.statusVerifying') : t('speechModels.statusDownloading', { percent })}
          <i className="progress" style={{ '--to': shareOf(download) }} />
        </p>
        {!isChecked && (
          <button type="button" className="button quiet small" onClick={() => act(() => orv.ai.cancelModel(kind))}>
            {t('speechModels.cancel')}
          </button>
        )}
      </div>
    );
  }
  if (!offer) return null;
  // The accurate model is offered by its size, the others by their name.
  const words =
    offer.kind === 'accurate'
      ? t('speechModels.offerShort', { size: formatBytes(offer.size, t) })
      : t('speechModels.offerTitle', { name: t(MODEL_NAMES[offer.kind]) });
  // An offer marked as blocking loses the spare style that other notices carry.
  return (
    <div className={`${styles.notice} ${offer.blocking ? '' : styles.spare}`}>
      <p className={styles.twoLines} title={words}>
        {words}
      </p>
      <ModelOfferButtons kind={offer.kind} />
    </div>
  );
}
