/*
 * Checks the status line for each sync state, with the wanted text serving as the name of the
 * case. Together the cases fix which parts a state tells and which it leaves out, and how the
 * percentage is reckoned.
 */
import { expect, test } from 'vitest';
import { appTranslator } from '../../../i18n/appTranslator.ts';
import { type CloudStatus, NO_CLOUD, type Transfer } from '../../../shared/cloud/status.ts';
import { syncText } from './syncText.ts';

/**
 * The total of 0 means that no percentage can be given, as in the case of one waiting file.
 */
const file = (change: Partial<Transfer>): Transfer => ({
  id: 'dawn',
  name: 'dawn.jpg',
  direction: 'up',
  state: 'active',
  done: 0,
  total: 0,
  reason: null,
  ...change,
});
const listed = (count: number, change: Partial<Transfer>) => Array.from({ length: count }, () => file(change));
const sync = (state: CloudStatus['sync']['state'], waiting = 0, message: string | null = null) => ({ sync: { state, waiting, message } });

// Two cases need reckoning: 100 done of 50 counts as 50, so 50 + 20 of 200 is 35%; and 250
// downloads with 200 listed are told as 250, while the 10% is 200 of 2000 from the listed ones.
test.each<[string, Partial<CloudStatus>]>([
  ['Not signed in', { mode: 'local' }],
  ['Not syncing', sync('off')],
  ['Synced', sync('synced', 2)],
  [
    'Syncing… · 3 changes waiting · uploading 2 files (35%)',
    { ...sync('syncing', 3), transfers: [file({ total: 50, done: 100 }), file({ total: 150, done: 20 })] },
  ],
  [
    'Synced · downloading 250 files (10%)',
    { ...sync('synced'), downloads: 250, transfers: listed(200, { direction: 'down', total: 10, done: 1 }) },
  ],
  ['Synced · uploading 1 file', { ...sync('synced'), transfers: [file({ state: 'waiting' })] }],
  ['Offline · 1 change waiting · 1 file failed', { ...sync('offline', 1), transfers: [file({ state: 'failed', total: 9 }), file({})] }],
  ['Sync stopped: No room left · 2 changes waiting', sync('error', 2, 'No room left')],
  ['Sync stopped', sync('error')],
])('%s', (text, cloud) => {
  // The case is spread last, so that its own mode can replace "member".
  expect(syncText({ ...NO_CLOUD, mode: 'member', ...cloud }, appTranslator('en'))).toBe(text);
});
