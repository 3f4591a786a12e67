/*
 * Checks which song and slide a run of heard words is matched to and how sure that is, against a
 * small songbook in which two songs share a line. Below that, lineCoverage is tried alone.
 */
import { expect, test } from 'vitest';
import { lineCoverage, wordsOf } from '../lineCoverage.ts';
import { matchSong, songbookOf } from './matchSong.ts';

const song = (songId: string, ...pages: string[]) => ({ songId, title: songId, pages });
const SONGS = songbookOf([
  song('rock', 'Rock of ages cleft for me\nLet me hide myself in thee', 'Nothing in my hand I bring\nSimply to thy cross I cling'),
  song('cross', 'At the cross, at the cross\nWhere I first saw the light', 'And the burden of my heart rolled away'),
  song('again', 'And the burden of my heart rolled away', 'Now I am happy all the day'),
]);

// In the first row nine of the twelve words of two lines give 0.75, just enough; nine words with a
// clear lead make it 0.97. In the shared line both songs score 1, so the lead is 0, the earlier
// song stays first, and 1 × 0.85 remains.
test.each([
  ['eight words that no other song has', 'oh rock of ages cleft for me let me hide', 'rock', 0, 0.97],
  ['fewer words', 'nothing in my hand bring', 'rock', 1, 0.833],
  ['a line of two songs', 'and the burden of my heart rolled away', 'cross', 1, 0.85],
  ['three words', 'rock of ages', undefined, undefined, undefined],
  ['the words in another order', 'me for cleft ages of rock thee in myself hide', undefined, undefined, undefined],
  // Only the last thirty words count.
  ['words of long ago', `rock of ages cleft for me let me hide myself ${'la '.repeat(30)}`, undefined, undefined, undefined],
])('what is known by %s: %s is %s', (_what, heard, songId, index, confidence) => {
  const found = matchSong(wordsOf(heard), SONGS);
  // Without a match `found` is null, and so is the third value, hence `?? found`.
  expect([found?.songId, found?.index, found && Number(found.confidence.toFixed(3))]).toEqual([songId, index, confidence ?? found]);
});

test.each([
  ['one two five six', 4 / 6],
  ['one five six', 1 / 6],
  ['ONE, twó? two three four five six seven', 1],
])('singers may leave out two words of a line at a time: %s', (heard, coverage) => {
  // Three words missing at once end the run, so "five six" adds nothing to 1/6.
  expect(lineCoverage(wordsOf('One two three four five six'), wordsOf(heard))).toBe(coverage);
});
