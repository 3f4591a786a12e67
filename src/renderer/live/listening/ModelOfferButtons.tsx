/*
 * Two answers to the offer of a speech model, to download it or not now; both send the model's
 * kind and leave it to the caller to take the offer away.
 */
import type { SpeechModelKind } from '../../../shared/listening/speechModels.ts';
import { act } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';

export function ModelOfferButtons({ kind }: { kind: SpeechModelKind }) {
  const t = useT();
  return (
    <>
      <button type="button" className="button small" onClick={() => act(() => orv.ai.downloadModel(kind))}>
        {t('speechModels.download')}
      </button>
      <button type="button" className="button quiet small" onClick={() => act(() => orv.ai.dismissModelOffer(kind))}>
        {t('speechModels.notNow')}
      </button>
    </>
  );
}
