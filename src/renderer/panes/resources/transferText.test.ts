/*
 * Checks which transfer speaks for a file and what is said of it, with the English texts.
 */
import { expect, test } from 'vitest';
import { appTranslator } from '../../../i18n/appTranslator.ts';
import type { Transfer } from '../../../shared/cloud/status.ts';
import { transferOf, transferText } from './transferText.ts';

const transfer = (change: Partial<Transfer>): Transfer => ({
  id: 'film',
  name: 'film.mp4',
  direction: 'down',
  state: 'active',
  done: 0,
  total: 0,
  reason: null,
  ...change,
});

test('a file says how far it is on its way; a new attempt counts before the one that failed', () => {
  const failed = transfer({ state: 'failed', direction: 'up', reason: 'No room left' });
  // Stands after the failed one in the list below and still wins. 299 of 300 is 99.67 percent,
  // which is rounded down, so that 100 does not appear too early.
  const again = transfer({ direction: 'up', done: 299, total: 300 });
  const text = (transfers: Transfer[]) => {
    const found = transferOf(transfers, 'film');
    return found && transferText(found, appTranslator('en'));
  };
  expect(text([failed])).toBe('Upload failed');
  expect(text([failed, again])).toBe('Uploading 99%');
  // A total of 0 counts as 0 percent instead of being divided by.
  expect(text([transfer({})])).toBe('Downloading 0%');
  expect(text([transfer({ id: 'other' })])).toBeUndefined();
});
