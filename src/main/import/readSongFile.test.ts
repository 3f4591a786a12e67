/*
 * Files of many formats and encodings are written to a temporary folder and read back with
 * readSongFile, which has to recognise them by name and content. As that function reports trouble
 * in its warnings instead of throwing, the tests compare songs and warnings and expect no
 * rejections. All tests share the folder, which is made before the first and removed after the
 * last.
 */
import { mkdirSync, mkdtempSync, rmSync, truncateSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import iconv from 'iconv-lite';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { pro6, pro6Text, pro7, schedule } from '../../../test/foreignSongs.ts';
import { zip } from '../../../test/zip.ts';
import { readSongFile } from './readSongFile.ts';

let folder: string;
beforeAll(() => {
  folder = mkdtempSync(join(tmpdir(), 'orvella-songs-'));
});
afterAll(() => rmSync(folder, { recursive: true }));

const LYRICS = 'Señor\nomnipotente';
const CHORDS = '{title: Santo}\n[G]Señor';
/**
 * Runs through all byte values from 0 to 255 again and again, so it contains zero bytes and is not
 * valid UTF-8.
 */
const BINARY = Buffer.from(Array.from({ length: 5000 }, (_, place) => place % 256));

const OPENLYRICS = `<?xml version="1.0"?>\n<song><properties><titles><title>Santo</title></titles></properties>
<lyrics><verse name="v1"><lines>Señor</lines></verse></lyrics></song>`;
const SCHEDULE = schedule({ title: 'Santo', slides: [['Verse 1', 'Señor']] });
const PRO6 = pro6({ attributes: 'CCLISongTitle="Santo"', groups: { 'Verse 1': [pro6Text('Señor')] } });
/**
 * The file name appears twice: readSongFile puts it before the message, and the message of the
 * parser has it as well.
 */
const NO_PRO7 = 'a.pro: "a.pro" could not be read as a ProPresenter document (it is neither ProPresenter 6 XML nor a ProPresenter 7 file).';

// Name of the file, the one line expected from it, and its content. The same content under another
// name can have another outcome: plain lyrics are read from "Santo.crd" but refused in "notes.md",
// and "a.pro" may hold ChordPro or either kind of ProPresenter document.
test.each<[string, string, string | Buffer]>([
  ['Santo.txt', 'Santo: Señor', LYRICS],
  ['Santo', 'Santo: Señor', iconv.encode(LYRICS, 'windows-1252')],
  ['Santo.TEXT', 'Santo: Señor', iconv.encode(LYRICS, 'utf-16')],
  ['a.pro', 'Santo: [G]Señor', CHORDS],
  ['a.md', 'Santo: [G]Señor', CHORDS],
  ['Santo.crd', 'Santo: Señor', LYRICS],
  ['a.xml', 'Santo: Señor', OPENLYRICS],
  ['a.txt', 'Santo: Señor', iconv.encode(OPENLYRICS, 'utf-16')],
  ['a.ewsx', 'Santo: Señor', SCHEDULE],
  ['schedule', 'Santo: Señor', SCHEDULE],
  ['a.pro6', 'Santo: Señor', PRO6],
  ['a.pro', 'Santo: Señor', PRO6],
  ['a.xml', 'Santo: Señor', PRO6],
  ['a.pro', 'Santo: Señor', pro7({ name: 'Santo', groups: { 'Verse 1': ['Señor'] } })],
  ['notes.md', 'notes.md: not a song file Orvella can read', LYRICS],
  ['page.txt', 'page.txt: not a song file Orvella can read', `\n<html>${LYRICS}`],
  ['a.ewsx', 'a.ewsx: not a song file Orvella can read', LYRICS],
  ['a.docx', 'a.docx: not a song file Orvella can read', zip({ 'word/document.xml': '' })],
  ['a.txt', 'a.txt: not a song file Orvella can read', BINARY],
  ['a.pro', NO_PRO7, BINARY],
  ['a.pro', NO_PRO7, LYRICS],
  ['a.txt', 'a.txt: "a.txt" is empty.', ''],
  ['a.txt', 'a.txt: "a.txt" has no lyrics in it.', 'G D\nEm C'],
  ['a.cho', 'a.cho: "Santo" has no lyrics.', '{title: Santo}'],
  [' .cho', 'Untitled: The song needs a title', '{soc}\n[G]Señor'],
])('%s comes in as "%s"', async (name, told, content) => {
  const path = join(folder, name);
  // Several cases use the same name, such as "a.pro"; writing replaces what the case before left
  // there.
  writeFileSync(path, content);
  const { items, warnings } = await readSongFile(path);
  // Title and first line of the first section, with chords if it has them. The limit of 1 makes
  // split return a single piece, which the template turns into plain text.
  const songs = items.map(({ title, sections: [first] }) => `${title}: ${(first?.chords ?? first?.text)?.split('\n', 1)}`);
  // Comparing both lists at once also proves that a song came in without warnings, or that a
  // refusal left no song.
  expect([...songs, ...warnings]).toEqual([told]);
});

test('a song that cannot be stored leaves the others of its file in', async () => {
  const path = join(folder, 'Sunday.ewsx');
  const holy = (title: string, ...labels: string[]) => ({
    title,
    slides: labels.map((label, n): [string, string] => [label, `Santo ${n}`]),
  });
  // The two labels of B differ only in their 61st character. Labels are cut to 60, so they become
  // equal and the song is refused.
  const long = 'x'.repeat(60);
  writeFileSync(path, schedule(holy('A', 'Verse 1'), holy('B', `${long}1`, `${long}2`), holy('C', 'Verse 1'), { slides: [['', '']] }));
  const { items, warnings } = await readSongFile(path);
  expect(items.map(({ title }) => title)).toEqual(['A', 'C']);
  // What the parser says comes first, under the name of the file; the refusal of a song follows,
  // under its title.
  expect(warnings).toEqual(['Sunday.ewsx: "Song 4" in the schedule has no words; it was skipped.', `B: Two sections are called "${long}"`]);
});

test('a song that is too long comes in without its end, and says so', async () => {
  const path = join(folder, 'Psalm 119.txt');
  // 101 sections, one more than a song may have, so exactly one is lost.
  writeFileSync(path, Array.from({ length: 101 }, (_, n) => `Verse ${n}\n${n}`).join('\n'));
  const { items, warnings } = await readSongFile(path);
  expect(items[0]?.sections).toHaveLength(100);
  expect(warnings).toEqual(['"Psalm 119": 1 section was left out. A song has 100 at most.']);
});

test('a folder, a file that is gone and one that is too large are told apart', async () => {
  writeFileSync(join(folder, 'film.txt'), '');
  // Stretches the empty file to 201 MiB, just above the limit of 200, without writing that much.
  // The file has to exist before it can be truncated.
  truncateSync(join(folder, 'film.txt'), 201 * 1024 * 1024);
  mkdirSync(join(folder, 'songs'));
  const paths = ['songs', 'gone.txt', 'film.txt'].map((name) => join(folder, name));
  // One rejection would fail the whole Promise.all, so this also checks that readSongFile turns
  // all three problems into warnings. The results keep the order of the paths.
  const read = await Promise.all(paths.map(readSongFile));
  expect(read.flatMap(({ warnings }) => warnings)).toEqual([
    'songs: songs is not a file',
    'gone.txt: gone.txt is not a file',
    'film.txt: film.txt is too large to import',
  ]);
});
