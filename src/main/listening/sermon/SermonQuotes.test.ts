/*
 * Speaks parts of a saved quotation and checks when it is suggested, stays away or goes live.
 * Finished sentences are searched together with up to three before them, so a quotation is found
 * again while its words are among these, and several tests guard against what that could bring
 * back.
 */
import { expect, test } from 'vitest';
import { openSermon } from '../../../../test/openSermon.ts';

/**
 * The first has two sentences, which QUOTED and GOES_ON share between them. The second is never
 * spoken, so there is also a wrong one to choose.
 */
const saved = [
  {
    id: 'stairs',
    text: 'Faith is taking the first step. You do not see the whole staircase, but you climb.',
    attribution: 'Martin Luther King',
    heading: null,
  },
  { id: 'bells', text: 'A church that does not ring its bells will soon forget the hour.', attribution: '', heading: 'Of bells' },
];
const settings = { 'quotes.saved': saved };
const QUOTED = 'As he once said, faith is taking the first step.';
const GOES_ON = 'You do not see the whole staircase, but you climb.';

test('a saved quotation comes up with the name of who said it, and does not return once dismissed', async () => {
  const { say, ai, history } = await openSermon({ settings });
  await say(QUOTED);
  await say(GOES_ON);
  expect(ai.list()).toMatchObject([{ kind: 'quote', attribution: 'Martin Luther King', confidence: 0.97, text: saved[0]?.text }]);
  expect([history(), ai.get().phase]).toEqual([['Martin Luther King preview'], 'listening']);
  ai.dismiss(ai.list()[0]?.id ?? '');
  // The words of the quotation are still searched with this sentence and the next. It stays away
  // because the search knows when it left the list; only saying it anew brings it back.
  await say('Think about that.');
  await say('And now to something else.');
  expect(ai.list()).toEqual([]);
  await say(GOES_ON);
  expect(ai.list()).toMatchObject([{ attribution: 'Martin Luther King' }]);
});

test('in Auto mode a quotation goes live, and does not cover the verse that comes after it', async () => {
  const { say, live, show } = await openSermon({ settings: { ...settings, 'ai.auto': true } });
  await say(`${QUOTED} ${GOES_ON}`);
  expect(show.state().live?.item.item).toMatchObject({ quoteId: 'stairs', quotation: { attribution: 'Martin Luther King' } });
  await say('Turn to John 3:16.');
  // Another search that still covers the quotation, now that the verse is live in its place.
  await say('Let us read it together.');
  expect(live()).toBe('John 3:16');
});

test('a quotation that is recognised late does not cover it either', async () => {
  let answer = () => {};
  const { say, live, settle, history } = await openSermon({
    settings: { ...settings, 'ai.auto': true },
    needs: ({ matchQuote }) => ({
      matchQuote: async (heard, quotes) => {
        if (heard.includes('staircase')) await new Promise<void>((done) => (answer = done));
        return matchQuote?.(heard, quotes) ?? null;
      },
    }),
  });
  await say(GOES_ON);
  // The next sentence is searched with the staircase still among its words, so a second search
  // would wait too and overwrite answer. Keeping the first one here lets it be released after the
  // verse.
  const recognised = answer;
  await say('Turn to John 3:16.');
  recognised();
  await settle();
  expect([live(), history()[0]]).toEqual(['John 3:16', 'Martin Luther King superseded superseded']);
});

// Either setting is enough by itself: the search ends before any quotation is compared.
test.each([{ 'ai.quotes': false }, { 'ai.scriptureOnly': true }])('nobody looks for quotations with %o', async (off) => {
  const { say, ai } = await openSermon({ settings: { ...settings, ...off } });
  await say(`${QUOTED} ${GOES_ON}`);
  expect(ai.list()).toEqual([]);
});
