/*
 * Checks how an answer of the model becomes a verse, no verse or nothing usable, and what the
 * model is sent. `scriptedClaude` hands out a prepared answer and keeps the questions in `asked`.
 * A result of `null` means that the answer was no use, while `ref: null` means that no candidate
 * was meant.
 */
import { expect, test } from 'vitest';
import { passage } from '../../../../test/openSermon.ts';
import { scriptedClaude } from '../../../../test/scriptedClaude.ts';
import { rerankVerses } from './rerankVerses.ts';

const CANDIDATES = ['John 3:16', 'Romans 5:8', 'Romans 8:28'].map((reference) => ({ ref: passage(reference), reference, text: 'Words' }));
/**
 * Candidates are numbered from 1, so choice 3 is `romans` and choice '1' is `john`.
 */
const [john, , romans] = CANDIDATES;

// A confidence of 1.4 is brought down to 1; the text '0.9' is no number and counts as 0.5, like a
// missing one.
test.each([
  ['a number', { choice: 3, reference: 'Romans 8:28', confidence: 1.4 }, { ref: romans?.ref, confidence: 1 }],
  ['a text', { choice: '1', reference: null, confidence: '0.9' }, { ref: john?.ref, confidence: 0.5 }],
  ['none', { choice: null }, { ref: null, confidence: 0.5 }],
  ['0', { choice: 0, confidence: 0.8 }, { ref: null, confidence: 0.8 }],
  ['another verse than it names', { choice: 3, reference: 'Romans 5:8' }, null],
  ['one that it names by no reference', { choice: 3, reference: 'the last one' }, null],
  ['one that is not there', { choice: 4 }, null],
  ['half a candidate', { choice: 2.5 }, null],
  ['nothing', { reference: 'Romans 8:28' }, null],
])('the model chooses %s', async (_title, answer, meant) => {
  expect(await rerankVerses(scriptedClaude(answer).claude, 'all things work together', CANDIDATES)).toEqual(meant);
});

test('nobody is asked about nothing, nor about more than ten verses', async () => {
  const { claude, asked } = scriptedClaude({ choice: 11 });
  expect(await rerankVerses(claude, ' \n', CANDIDATES)).toBeNull();
  expect(await rerankVerses(claude, 'grace', [])).toBeNull();
  expect(asked).toEqual([]);
  // Twelve candidates are cut to ten, so choice 11 points at none although the caller gave an
  // eleventh.
  const many = Array.from({ length: 4 }, () => CANDIDATES).flat();
  // Cleaned, this is 1205 characters on one line, of which the last 600 are sent.
  expect(await rerankVerses(claude, `${'and '.repeat(300)}\n grace`, many)).toBeNull();
  const { heard, candidates } = JSON.parse(asked[0]?.user ?? '');
  expect([heard.length, heard.slice(-9), candidates.length]).toEqual([600, 'and grace', 10]);
});
