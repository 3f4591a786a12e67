import { mkdirSync, mkdtempSync, rmSync, truncateSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import iconv from 'iconv-lite';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { readSongFile } from './readSongFile.ts';

let folder: string;
beforeAll(() => {
  folder = mkdtempSync(join(tmpdir(), 'orvella-songs-'));
});
afterAll(() => rmSync(folder, { recursive: true }));

const LYRICS = 'Señor\nomnipotente';
const CHORDS = '{title: Santo}\n[G]Señor';
const BINARY = Buffer.from(Array.from({ length: 5000 }, (_, place) => place % 256));

test.each([
  ['Santo.txt', LYRICS, 'Santo: Señor'],
  ['Santo', iconv.encode(LYRICS, 'windows-1252'), 'Santo: Señor'],
  ['Santo.TEXT', iconv.encode(LYRICS, 'utf-16'), 'Santo: Señor'],
  ['a.pro', CHORDS, 'Santo: [G]Señor'],
  ['a.md', CHORDS, 'Santo: [G]Señor'],
  ['Santo.crd', LYRICS, 'Santo: Señor'],
  ['notes.md', LYRICS, 'notes.md: not a song file Orvella can read'],
  ['page.txt', `\n<html>${LYRICS}`, 'page.txt: not a song file Orvella can read'],
  ['a.pro6', CHORDS, 'a.pro6: not a song file Orvella can read'],
  ['a.pro', BINARY, 'a.pro: not a song file Orvella can read'],
  ['a.txt', BINARY, 'a.txt: not a song file Orvella can read'],
  ['a.txt', '', 'a.txt: "a.txt" is empty.'],
  ['a.txt', 'G D\nEm C', 'a.txt: "a.txt" has no lyrics in it.'],
  ['a.cho', '{title: Santo}', 'a.cho: "Santo" has no lyrics.'],
  [' .cho', '{soc}\n[G]Señor', 'Untitled: The song needs a title'],
])('%s with %j comes in as "%s"', async (name, content, told) => {
  const path = join(folder, name);
  writeFileSync(path, content);
  const { items, warnings } = await readSongFile(path);
  const songs = items.map(({ title, sections: [first] }) => `${title}: ${(first?.chords ?? first?.text)?.split('\n', 1)}`);
  expect([...songs, ...warnings]).toEqual([told]);
});

test('a song that is too long comes in without its end, and says so', async () => {
  const path = join(folder, 'Psalm 119.txt');
  writeFileSync(path, Array.from({ length: 101 }, (_, n) => `Verse ${n}\n${n}`).join('\n'));
  const { items, warnings } = await readSongFile(path);
  expect(items[0]?.sections).toHaveLength(100);
  expect(warnings).toEqual(['"Psalm 119": 1 section was left out. A song has 100 at most.']);
});

test('a folder, a file that is gone and one that is too large are told apart', async () => {
  writeFileSync(join(folder, 'film.txt'), '');
  truncateSync(join(folder, 'film.txt'), 201 * 1024 * 1024);
  mkdirSync(join(folder, 'songs'));
  const paths = ['songs', 'gone.txt', 'film.txt'].map((name) => join(folder, name));
  const read = await Promise.all(paths.map(readSongFile));
  expect(read.flatMap(({ warnings }) => warnings)).toEqual([
    'songs: songs is not a file',
    'gone.txt: gone.txt is not a file',
    'film.txt: film.txt is too large to import',
  ]);
});
