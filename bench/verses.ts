/*
 * Measures how long VerseService takes to start and to match a short and a long stretch of speech,
 * against a LIKE scan over the Bible's verses. One variable holds the running service: the start
 * measurement replaces it each time, and the matching then uses the last one started.
 */
import { fileURLToPath } from 'node:url';
import SQLite from 'better-sqlite3';
import { systemClock } from '../src/main/base/clock.ts';
import { forkChild } from '../src/main/base/startChild.ts';
import { VerseService } from '../src/main/detection/VerseService.ts';
import { once } from './compare.ts';

const SENTENCE = 'And Jesus says to every one of us, come unto me, all ye that labour and are heavy laden, and I will give you rest.';
const LONG = `You know, church, when I was a young man I did not understand this, but he says, for God so loved the world, that he gave his
  only begotten Son, that whosoever believeth in him should not perish, but have everlasting life, and that is for you.`;

const here = (path: string) => fileURLToPath(new URL(`../${path}`, import.meta.url));
const scan = new SQLite(here('resources/bibles/bibles.db'), { readonly: true }).prepare('SELECT count(*) FROM verses WHERE text LIKE ?');
const plain = () => scan.get('%only begotten son%');

let service = await startService();
await once(
  'start the matching of verses',
  async () => {
    // The stop is part of the measured time.
    service.stop();
    service = await startService();
  },
  plain,
);
for (const text of [SENTENCE, LONG]) {
  const detect = () => service.detect(text, { last: null, correcting: false, final: true });
  await once(`match ${text.split(/\s+/).length} words`, detect, plain);
}
service.stop();

function startService(): Promise<VerseService> {
  return new Promise((resolve, reject) => {
    // The first info line counts as started, a warning or an error before it as failure; once
    // settled, later lines change nothing. The log must stay silent until the constructor returns,
    // as started has no value before then.
    const started = new VerseService({
      clock: systemClock,
      log: { info: () => resolve(started), warn: reject, error: reject },
      startWorker: () =>
        forkChild({ script: here('dist/main/verseMatching.js'), args: ['en', here('resources/ai')], environment: process.env }),
      onChange() {},
    });
    started.start();
  });
}
