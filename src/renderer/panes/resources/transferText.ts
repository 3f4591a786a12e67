import type { Translator } from '../../../i18n/translator.ts';
import type { Transfer } from '../../../shared/cloud/status.ts';

/** That of a file. One that goes on counts before one that failed: it may be the next attempt. */
export const transferOf = (transfers: readonly Transfer[], mediaId: string): Transfer | undefined =>
  transfers.find(({ id, state }) => id === mediaId && state !== 'failed') ?? transfers.find(({ id }) => id === mediaId);

/** How far a file is on its way to the church's library or from it. */
export function transferText({ direction, state, done, total }: Transfer, t: Translator): string {
  const up = direction === 'up';
  if (state === 'failed') return t(up ? 'mediaPane.uploadFailed' : 'mediaPane.downloadFailed');
  if (state === 'waiting') return t(up ? 'mediaPane.waitingToUpload' : 'mediaPane.downloading');
  const percent = total > 0 ? Math.floor((Math.min(done, total) / total) * 100) : 0;
  return t(up ? 'mediaPane.uploadingPercent' : 'mediaPane.downloadingPercent', { percent });
}
