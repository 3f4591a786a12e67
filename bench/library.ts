import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import SQLite from 'better-sqlite3';
import { MIGRATIONS } from '../src/main/library/migrations.ts';
import { openDatabase } from '../src/main/library/openDatabase.ts';
import { SongsRepo } from '../src/main/library/records/SongsRepo.ts';
import { cleanSong } from '../src/shared/library/cleanSong.ts';
import { compare } from './compare.ts';

const folder = mkdtempSync(join(tmpdir(), 'orvella-bench-'));
let made = 0;
const nextFile = () => join(folder, `${made++}.db`);

const HYMNS = `Amazing grace how sweet the sound that saved a wretch like me I once was lost but now am found was blind but now I see
Twas grace that taught my heart to fear and grace my fears relieved how precious did that grace appear the hour I first believed
Holy holy holy Lord God Almighty early in the morning our song shall rise to thee merciful and mighty God in three persons
When peace like a river attendeth my way when sorrows like sea billows roll whatever my lot thou hast taught me to say it is well
Be thou my vision O Lord of my heart naught be all else to me save that thou art thou my best thought by day or by night`.split(/\s+/);

// The same songs at every run.
let seed = 1;
const upTo = (most: number) => {
  seed = (seed * 16_807) % 2_147_483_647;
  return seed % most;
};
/** One word in eight is a rare one. */
const word = () => (upTo(8) === 0 ? `${HYMNS[upTo(60)]}${HYMNS[upTo(60)]}` : HYMNS[upTo(HYMNS.length)]);
const words = (count: number) => Array.from({ length: count }, word).join(' ');
const song = () => ({
  ...cleanSong({
    title: words(4),
    author: words(2),
    sections: ['Verse 1', 'Chorus', 'Verse 2', 'Bridge'].map((label) => ({
      label,
      text: Array.from({ length: 6 }, () => words(7)).join('\n'),
    })),
  }),
  id: crypto.randomUUID(),
});
const songs = Array.from({ length: 10_000 }, song);

// Wanted: open in less than 300 ms, which is more than 3 a second.
const scripts = MIGRATIONS.map(({ sql }) => sql).join('\n');
compare(
  'open and migrate',
  () => openDatabase(nextFile()).db.close(),
  () => new SQLite(nextFile()).exec(`BEGIN; ${scripts}; COMMIT`).close(),
);

const { db } = openDatabase(nextFile());
const repo = new SongsRepo(db);
const put = db.transaction((some: typeof songs) => {
  for (const one of some) repo.put(one);
});
put(songs);

// 10,000 songs in less than 30 ms: more than 33 a second.
const match = db.prepare('SELECT song_id, title FROM songs_fts WHERE songs_fts MATCH ? ORDER BY rank LIMIT 500');
for (const typed of ['t', 'the', 'grace', 'lord my he', 'amazinggrace']) {
  compare(
    `search "${typed}"`,
    () => repo.list(typed),
    () => match.all(`${typed}*`),
  );
}

// The pane lists them whenever its search field is empty: more than 33 a second, too.
const first = db.prepare('SELECT id, title FROM songs ORDER BY title COLLATE NOCASE LIMIT 500');
compare(
  'list the first 500 of 10,000',
  () => repo.list(),
  () => first.all(),
);

// Less than 100 ms: more than 10 a second.
const titles = db.prepare('SELECT id, title, author, ccli_number FROM songs ORDER BY title COLLATE NOCASE');
compare(
  'list 10,000 songs',
  () => repo.list('', 10_000),
  () => titles.all(),
);

// Less than 0.3 s: more than 3 a second.
const thousand = () => songs.slice(0, 1000).map((one) => ({ ...one, id: crypto.randomUUID() }));
const addSong = db.prepare('INSERT INTO songs (id, title, author) VALUES (?, ?, ?)');
const addSlide = db.prepare("INSERT INTO slides (id, owner_type, owner_id, position, content) VALUES (?, 'song', ?, ?, ?)");
const addWords = db.prepare('INSERT INTO songs_fts (song_id, title, lyrics) VALUES (?, ?, ?)');
compare(
  'import 1,000 songs',
  () => put(thousand()) ?? null,
  db.transaction(() => {
    for (const { id, title, author, sections } of thousand()) {
      addSong.run(id, title, author);
      for (const [place, { text }] of sections.entries()) addSlide.run(`${id}:${place}`, id, place, JSON.stringify({ text }));
      addWords.run(id, title, sections.map(({ text }) => text).join('\n'));
    }
    return null;
  }),
);

db.close();
rmSync(folder, { recursive: true });
