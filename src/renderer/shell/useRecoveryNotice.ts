import { useEffect } from 'react';
import type { Translator } from '../../i18n/translator.ts';
import type { StudioRecovered } from '../../shared/outputs/recovery.ts';
import { reasonWords } from '../kit/reasonWords.ts';
import { notify } from '../kit/studio.ts';
import { secondsText } from '../kit/times.ts';
import { getT } from '../kit/useT.ts';

/** Older ones are no news. */
const NEWS_MS = 60_000;

/** Tells the operator, once, why his window has blinked, and that nobody else saw it. */
export function useRecoveryNotice(recovered: StudioRecovered | null | undefined): void {
  const at = recovered?.at;
  // biome-ignore lint/correctness/useExhaustiveDependencies: each recovery is told once
  useEffect(() => {
    if (recovered && Date.now() - recovered.at <= NEWS_MS) notify(recoveryText(recovered, getT()));
  }, [at]);
}

export function recoveryText({ reason, ms }: StudioRecovered, t: Translator): string {
  const seconds = secondsText(ms, t);
  if (reason === 'not responding') return t('app.studioRecoveredHung', { seconds });
  if (reason === 'crashed') return t('app.studioRecoveredCrashed', { seconds });
  return t('app.studioRecoveredWhy', { reason: reasonWords(reason, t), seconds });
}
