/*
 * Checks which outputs are told of, in what order and for how long, and the words for each. The
 * outputs go in from the least to the most pressing, so the wanted order can only come from
 * sorting.
 */
import { expect, test } from 'vitest';
import { appTranslator } from '../../../i18n/appTranslator.ts';
import { LIVE_RECOVERY, type RecoveryStatus } from '../../../shared/outputs/recovery.ts';
import { issueText, outputIssues } from './outputIssues.ts';

/**
 * Starts from a live output that has nothing to tell; Balcony stays like that and must not turn
 * up.
 */
const output = (name: string, recovery: Partial<RecoveryStatus>) => ({ name, recovery: { ...LIVE_RECOVERY, ...recovery } });
const holding = output('Stage', { state: 'holding', crashes: 1 });
const stopped = output('Foyer', { state: 'crash-loop', crashes: 4 });
/**
 * Back at 1000, so its minute ends at 61,000: at 60,999 it has been back for 59,999 ms and is
 * still told.
 */
const back = output('Main', { recoveredAt: 1000, lastRecoveryMs: 1234 });

test('what the operator must do something about comes first, and who is back is told for a minute', () => {
  const told = (now: number) => outputIssues([output('Balcony', {}), back, holding, stopped], now).map(({ name }) => name);
  expect(told(60_999)).toEqual(['Foyer', 'Stage', 'Main']);
  expect(told(61_000)).toEqual(['Foyer', 'Stage']);
});

test('each is told in words', () => {
  const t = appTranslator('fr');
  expect(issueText(stopped, appTranslator('en'))).toBe('Foyer stopped after crashing 4 times · holding its last frame');
  expect(issueText(holding, appTranslator('en'))).toBe('Stage: holding its last frame while it reloads');
  // 1234 ms must be written with a French decimal comma.
  expect(issueText(back, t)).toContain('1,2');
});
