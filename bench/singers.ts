/*
 * Measures how long a worker thread takes to find a sung line among 5,000 songs, and how long the
 * main loop is held meanwhile. Bible verses fill a new library, one verse of a known song becomes
 * the heard words, and the recogniser must name that song before anything is timed. The plain
 * measure is a LIKE scan over the slides.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { monitorEventLoopDelay } from 'node:perf_hooks';
import { fileURLToPath } from 'node:url';
import { Worker } from 'node:worker_threads';
import SQLite from 'better-sqlite3';
import { WorkerThread } from '../src/main/base/WorkerThread.ts';
import { openDatabase } from '../src/main/library/openDatabase.ts';
import { SongsRepo } from '../src/main/library/records/SongsRepo.ts';
import { wordsOf } from '../src/main/listening/lineCoverage.ts';
import type { Recogniser } from '../src/main/listening/Recogniser.ts';
import { cleanSong } from '../src/shared/library/cleanSong.ts';
import { once } from './compare.ts';

const SONGS = 5000;
const built = (path: string) => fileURLToPath(new URL(`../${path}`, import.meta.url));

// Verses of the Bible stand for those of songs: six in each.
const verses = new SQLite(built('resources/bibles/bibles.db'), { readonly: true })
  .prepare<[], string>("SELECT text FROM verses WHERE translation = 'KJV' LIMIT 30000")
  .pluck()
  .all()
  .map((verse) => verse.replace(/((?:\S+ ){7})/g, '$1\n'));
const folder = mkdtempSync(join(tmpdir(), 'orvella-bench-'));
const library = join(folder, 'orvella.db');
const { db } = openDatabase(library);
const songs = new SongsRepo(db);
// One transaction for all the songs, as a commit for each would make the filling slow.
db.transaction(() => {
  for (let song = 0; song < SONGS; song++) {
    const sections = verses.slice(song * 6, song * 6 + 6).map((text, verse) => ({ label: `Verse ${verse}`, type: 'verse', text }));
    songs.put({ ...cleanSong({ title: `Song ${song}`, sections }), id: `${song}` });
  }
})();

/**
 * Index 25,928 of the list: song 4321 holds 25,926 to 25,931, and this is its third verse.
 */
const heard = wordsOf(verses[6 * 4321 + 2] ?? '');
const scan = db.prepare('SELECT count(*) FROM slides WHERE content LIKE ?');
const plain = () => scan.get('%only begotten son%');
const start = () => new WorkerThread<Recogniser>(() => new Worker(built('dist/main/recognising.js')));
let recogniser = start();
/**
 * Reads the variable at each call, so it asks the new worker after readAnew has replaced the old
 * one.
 */
const find = () => recogniser.ask('matchSong', heard, { library, songsFrom: 'library', serviceId: null });
if ((await find())?.songId !== '4321') throw new Error('The song was not found');

const loop = monitorEventLoopDelay({ resolution: 1 });
loop.enable();
for (let piece = 0; piece < 20; piece++) await find();
loop.disable();
// The histogram counts in nanoseconds, hence the division by a million.
console.log(`while songs are found, the main loop is held for ${Math.round(loop.max / 1e6)} ms at most`);

// The plain way looks for three words. Wanted: less than 100 ms.
await once(`find the song among ${SONGS}`, find, plain);
/**
 * A new worker holds nothing in memory from the old one, so its first question bears the cost of a
 * fresh start.
 */
const readAnew = () => {
  recogniser.stop();
  recogniser = start();
  return find();
};
await once('the same after a change of the library', readAnew, plain);

recogniser.stop();
db.close();
rmSync(folder, { recursive: true });
