/*
 * Checks the English notice for a reloaded studio window: two reasons have sentences of their own,
 * and the rest share one that names the reason, an unknown one word for word.
 */
import { expect, test } from 'vitest';
import { appTranslator } from '../../i18n/appTranslator.ts';
import { recoveryText } from './useRecoveryNotice.ts';

test.each([
  ['crashed', 'The studio window crashed and was reloaded in 0.8 s. Your outputs kept running.'],
  ['not responding', 'The studio window stopped responding and was reloaded in 0.8 s. Your outputs kept running.'],
  ['oom', 'The studio window closed (out of memory) and was reloaded in 0.8 s. Your outputs kept running.'],
  ['solar flare', 'The studio window closed (solar flare) and was reloaded in 0.8 s. Your outputs kept running.'],
])('a studio that %s says so', (reason, text) => {
  // The 800 ms come out as 0.8 s; at plays no part in the text.
  expect(recoveryText({ at: 0, reason, ms: 800 }, appTranslator('en'))).toBe(text);
});
