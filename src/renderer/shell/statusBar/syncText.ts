/*
 * Puts the cloud status into one line: the state first, then waiting changes, files on their way
 * and failed files, as far as the state calls for them. Parts with nothing to tell are false or
 * null and drop out when the line is joined. Failed files are counted apart from moving ones, so
 * no file is told twice.
 */
import type { Translator } from '../../../i18n/translator.ts';
import type { CloudStatus, Transfer } from '../../../shared/cloud/status.ts';
import { parts } from '../../kit/texts.ts';
import { getT } from '../../kit/useT.ts';

type Direction = Transfer['direction'];

export const failedTransfers = ({ transfers }: Pick<CloudStatus, 'transfers'>): Transfer[] =>
  transfers.filter(({ state }) => state === 'failed');

/** How far the library is shared: "Syncing… · 3 changes waiting". */
export function syncText(cloud: CloudStatus, t = getT()): string {
  const { state, waiting, message } = cloud.sync;
  // False rather than "0 changes waiting", so that the part is left out.
  const changes = waiting > 0 && t('statusBar.changesWaiting', { count: waiting });
  const failed = failedTransfers(cloud).length;
  const failures = failed > 0 && t('statusBar.filesFailed', { count: failed });
  switch (state) {
    case 'off':
      return t(cloud.mode === 'local' ? 'statusBar.notSignedIn' : 'statusBar.notSyncing');
    // Waiting changes are not told here, even when the count is above zero.
    case 'synced':
      return parts(t('statusBar.synced'), moving(cloud, 'up', t), moving(cloud, 'down', t), failures);
    case 'syncing':
      return parts(t('statusBar.syncing'), changes, moving(cloud, 'up', t), moving(cloud, 'down', t), failures);
    // Files on their way are left out while offline, and after an error too, though transfers may
    // still be listed as active.
    case 'offline':
      return parts(t('statusBar.offline'), changes, failures);
    case 'error':
      return parts(message ? t('statusBar.syncStoppedWhy', { message }) : t('statusBar.syncStopped'), changes, failures);
  }
}

/** The files on their way; how far they are is known of the listed ones only. */
function moving({ transfers, downloads }: CloudStatus, direction: Direction, t: Translator): string | null {
  // Waiting files count as on their way; failed ones have a part of their own.
  const listed = transfers.filter((transfer) => transfer.direction === direction && transfer.state !== 'failed');
  // The list can be shorter than the number of downloads: 250 downloads with 200 listed are told
  // as 250. The larger number also holds when the list is ahead of the counter.
  const count = direction === 'down' ? Math.max(downloads, listed.length) : listed.length;
  if (count === 0) return null;
  const text = t(direction === 'down' ? 'statusBar.downloadingFiles' : 'statusBar.uploadingFiles', { count });
  const total = sum(listed.map((transfer) => transfer.total));
  // Without a known size the division below would be 0 by 0 and show NaN.
  if (total === 0) return text;
  // Held to its total file by file, so that one that reports too much cannot hide what another
  // still lacks.
  const done = sum(listed.map((transfer) => Math.min(transfer.done, transfer.total)));
  // Rounded down, so 100% is not shown early: 199 of 200 gives 99.
  return t('statusBar.transferPercent', { text, percent: Math.floor((done / total) * 100) });
}

const sum = (numbers: readonly number[]): number => numbers.reduce((one, other) => one + other, 0);
