/*
 * Speaks sentences into an opened sermon with scripted paraphrase matches and a scripted language
 * model, then reads which verses stand on the bar. The table walks through the ways a doubtful
 * paraphrase can end; the last test holds the model's answer back to show that a named verse
 * passes it.
 */
import { expect, test } from 'vitest';
import { openSermon } from '../../../test/openSermon.ts';
import { scriptedClaude } from '../../../test/scriptedClaude.ts';
import type { Claude } from '../base/claude.ts';

const SAID = 'he showed his love while we were still far away';
/** The words are a little like two verses. */
const quotes = {
  [SAID]: { ref: 'John 3:16', kind: 'paraphrase', confidence: 0.65 },
  'never said': { ref: 'Romans 5:8', kind: 'paraphrase', confidence: 0.6 },
} as const;

// An answer of 0.9 replaces the 0.65 of the match, as the higher confidence is kept. Choice 9 lies
// outside the candidates, so the finding stays untouched.
test.each([
  ['settled as the one that was meant', { choice: 2, reference: 'Romans 5:8', confidence: 0.9 }, true, ['Romans 5:8 claude 0.9']],
  ['dropped when none was meant', { choice: null, reference: null, confidence: 0.9 }, true, []],
  ['left as it is without a usable answer', { choice: 9 }, true, ['John 3:16 embeddings 0.65']],
  ['left as it is without the help of the cloud', { choice: 2 }, false, ['John 3:16 embeddings 0.65']],
])('a doubtful paraphrase is %s', async (_title, answer, cloud, bar) => {
  const { claude, asked } = scriptedClaude(answer);
  const { ai, say } = await openSermon({ settings: { 'ai.cloud': cloud }, quotes, claude });
  await say(`And ${SAID}.`);
  expect(ai.list().map((verse) => verse.kind === 'verse' && `${verse.reference} ${verse.by} ${verse.confidence}`)).toEqual(bar);
  expect(asked.map(({ user }) => JSON.parse(user))).toMatchObject(
    cloud
      ? [{ heard: SAID, candidates: [{ n: 1, reference: 'John 3:16', text: expect.stringContaining('For God so loved') }, { n: 2 }] }]
      : [],
  );
});

test('a verse that is named waits for no other one to be settled', async () => {
  const { claude } = scriptedClaude({ choice: 2 });
  let answer = () => {};
  const thinks = new Promise<void>((resolve) => {
    answer = resolve;
  });
  // Holds each question until `answer()` is called, so the paraphrase is still unsettled when the
  // next sentence is spoken.
  const slow: Claude = { ...claude, json: (...question) => thinks.then(() => claude.json(...question)) };
  const { bar, say, settle } = await openSermon({ settings: { 'ai.cloud': true }, quotes, claude: slow });
  await say(`And ${SAID}.`);
  await say('Turn to Romans 8:28.');
  expect(bar()).toEqual(['Romans 8:28']);
  answer();
  await settle();
  // The verse heard first stands first, though it was settled last.
  expect(bar()).toEqual(['Romans 5:8', 'Romans 8:28']);
});
