/*
 * Runs the real verse matching over sentences from a sermon, first directly and then through the
 * listening of an open sermon. The program's parts are started by hand, because detectVerses is
 * taken from them and handed on to openSermon. Matching has to be ready before the first sentence
 * is asked about.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { aiEngineNeeds } from '../src/main/app/listening.ts';
import { start } from '../src/main/app/start.ts';
import { formatReference } from '../src/shared/scripture/references.ts';
import { openSermon } from './openSermon.ts';
import { beforeStart } from './startProgram.ts';

/**
 * Each row is a sentence followed by the verses it must give, in this order. A row with the
 * sentence alone must give none.
 */
const SAID = [
  ['The Lord is my shepherd, I shall not want.', 'quote Psalm 23:1'],
  ['Jesus wept.', 'quote John 11:35'],
  [
    'And you know, when I was young, I never understood how he could say, the Lord is my shepherd, I shall not want, ' +
      'but today, with all that we have seen, I tell you, all things work together for good to them that love God.',
    'quote Psalm 23:1',
    'quote Romans 8:28',
  ],
  ['Whoever is in Christ is a brand new creation, the old things are gone.', 'paraphrase 2 Corinthians 5:17'],
  ['John 3:16 says that God so loved the world that he gave his only begotten son.', 'reference John 3:16'],
  ['Let us pray.'],
  ['The Lord be with you.'],
  ['My wife and I went to the supermarket yesterday, and we could not find a parking space.'],
];

test('verses that the preacher only quotes or paraphrases are found, and what everybody says is none', async () => {
  const given = beforeStart();
  const parts = start(given);
  // The test clock moves only when it is told to. The log then tells when matching is ready, which
  // takes real time and is therefore polled.
  given.clock.pass(1000);
  await expect.poll(() => readFileSync(given.log.file, 'utf8')).toContain('Verse matching ready');

  const { detectVerses } = aiEngineNeeds(parts);
  for (const [text = '', ...verses] of SAID) {
    const found = await detectVerses(text, { last: null, correcting: false, final: true });
    // The sentence stands on both sides so that a failure shows which one it was.
    expect([text, ...found.map(({ source, ref }) => `${source} ${formatReference(ref)}`)]).toEqual([text, ...verses]);
  }

  const { say, bar } = await openSermon({ needs: () => ({ detectVerses }) });
  await say('For God so loved the world that he gave his only begotten son.');
  await expect.poll(bar).toEqual(['John 3:16']);
});
