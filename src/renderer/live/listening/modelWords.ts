/*
 * Puts the state of a speech model into words: how far a download is, how long it may take, and
 * what an offered model brings. The functions keep nothing; they get the state and a translator,
 * whose locale also formats the numbers. The progress line is built up from the time left, which
 * in turn uses the rough time.
 */
import type { Translator } from '../../../i18n/translator.ts';
import { formatBytes } from '../../../shared/library/formatBytes.ts';
import type { ModelDownloadState, SpeechModelOffer, SpeechModelStatus } from '../../../shared/listening/speechModels.ts';
import { parts, percentText } from '../../kit/texts.ts';

export const MODEL_NAMES = { fast: 'speechModels.fast', accurate: 'speechModels.accurate' } as const;

/**
 * Verifying counts as running too, though the progress line then has no speed or time. A status
 * without a download is not running.
 */
export const isRunning = ({ download }: SpeechModelStatus): boolean => download?.stage === 'downloading' || download?.stage === 'verifying';

/** As far as it has come, for a bar. */
export const shareOf = ({ done, total }: ModelDownloadState): string => `${total > 0 ? Math.min(1, done / total) * 100 : 0}%`;

/** "12.0 MB of 141.1 MB · 9% · 3.1 MB/s · about 42 sec left" */
export function progressText(download: ModelDownloadState, t: Translator): string {
  const { done, total } = download;
  const progress = t('speechModels.progress', {
    done: formatBytes(done, t),
    total: formatBytes(total, t),
    percent: percentText(done, total, t),
  });
  // Past this line the type is narrowed to a running download, the one stage for which speed is
  // read.
  if (download.stage !== 'downloading') return progress;
  const { bytesPerSec } = download;
  // `parts` leaves out what is null or false, so the line grows from "25%" to speed and time as
  // these become known.
  return parts(progress, bytesPerSec !== null && t('speechModels.speed', { size: formatBytes(bytesPerSec, t) }), timeLeft(download, t));
}

/** "about 42 sec left"; null while nobody knows. */
export function timeLeft(download: ModelDownloadState, t: Translator): string | null {
  if (download.stage !== 'downloading' || download.etaSec === null) return null;
  return t('speechModels.eta', { time: roughTime(download.etaSec, t) });
}

/** "42 sec", "12 min", "1.8 hr" */
export function roughTime(seconds: number, t: Translator): string {
  const inUnit = (count: number, unit: 'second' | 'minute' | 'hour') =>
    count.toLocaleString(t.locale, { style: 'unit', unit, unitDisplay: 'short', maximumFractionDigits: 1 });
  // Never "0 sec": 0.2 rounds to 0 and is raised to 1.
  if (seconds < 60) return inUnit(Math.max(1, Math.round(seconds)), 'second');
  // Minutes are rounded up, so 61 seconds are told as 2 min. From 90 minutes on it is hours with
  // at most one decimal: 5,400 / 3,600 gives 1.5 hr.
  return seconds < 90 * 60 ? inUnit(Math.ceil(seconds / 60), 'minute') : inUnit(seconds / 3600, 'hour');
}

/** What a model that is offered is good for, and what happens meanwhile. */
export function offerText({ kind, size, blocking, meanwhile }: SpeechModelOffer, t: Translator): string {
  const what = t(kind === 'accurate' ? 'speechModels.offerAccurate' : 'speechModels.offerFast');
  // A model to use meanwhile is named only if there is one and the offer does not block.
  const until =
    blocking || meanwhile === null
      ? t('speechModels.offerBlocking')
      : t('speechModels.offerMeanwhile', { name: t(MODEL_NAMES[meanwhile]) });
  return [what, t('speechModels.offerSize', { size: formatBytes(size, t) }), until].join(' ');
}
