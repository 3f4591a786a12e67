/*
 * Checks both ways in which pasted lyrics become a song: by the rules alone, and by sections that
 * a language model names. The model's answers are scripted, and `asked` holds what was sent to it.
 * Answers that cannot be used must give the very song that the rules make, with one more warning.
 */
import { expect, test } from 'vitest';
import { inThisThread } from '../../../test/inThisThread.ts';
import { scriptedClaude } from '../../../test/scriptedClaude.ts';
import { DEFAULT_THEME_DEF } from '../../shared/library/themes.ts';
import { cleanupLyrics } from './cleanupLyrics.ts';
import { textReader } from './textReader.ts';

const options = { title: '', theme: DEFAULT_THEME_DEF, claude: null, reader: inThisThread(textReader) };
/**
 * Two lines for each name: `lines('grace')` is "grace one" and "grace two".
 */
const lines = (...names: string[]) => names.flatMap((name) => ['one', 'two'].map((line) => `${name} ${line}`)).join('\n');
/**
 * The chords go before the lines are numbered, and the repeat is a cue, so the model sees six
 * lines: 1 to 2, 3 to 4 and 5 to 6.
 */
const LYRICS = `G D\n${lines('grace')}\n\n${lines('chains')}\n\n${lines('lost')}\n(Repeat chorus)`;

test('the rules find the sections, what is sung again, and pages that fit', async () => {
  // Too long for one page, so its text must come back parted by blank lines into three pages or
  // more.
  const long = Array.from({ length: 40 }, (_, n) => `line ${n}`).join('\n');
  const { song, by, warnings } = await cleanupLyrics(`Chorus\n${lines('grace')}\nsing the chorus\nVerse\n${long}\nChorus`, options);
  expect(song).toMatchObject({
    title: 'grace one',
    sections: [{ label: 'Chorus' }, { label: 'Verse' }],
    arrangement: ['Chorus', 'Chorus', 'Verse', 'Chorus'],
  });
  expect(song.sections[1]?.text.split('\n\n').length).toBeGreaterThan(2);
  expect({ by, warnings }).toEqual({ by: 'rules', warnings: [] });
});

const section = (label: string, from: number, to: number) => ({ label, from, to });

test('the language model says where the sections are, and what is sung again keeps its place', async () => {
  // The small "verse 1" has to come back as "Verse 1", as names from the model go through the same
  // label parser as those in lyrics.
  const { claude, asked } = scriptedClaude({ sections: [section('verse 1', 1, 2), section('Chorus', 3, 4), section('Verse 2', 5, 6)] });
  const { song, by, warnings } = await cleanupLyrics(LYRICS, { ...options, title: ' Grace ', claude });
  expect(song).toMatchObject({
    title: 'Grace',
    sections: [
      { label: 'Verse 1', text: lines('grace') },
      { label: 'Chorus', text: lines('chains') },
      { label: 'Verse 2', text: lines('lost') },
    ],
    arrangement: ['Verse 1', 'Chorus', 'Verse 2', 'Chorus'],
  });
  expect({ by, warnings }).toEqual({ by: 'claude', warnings: ["Removed 1 line of chords or notes that aren't lyrics."] });
  expect(asked[0]?.user).toBe(
    '1: grace one\n2: grace two\n\n3: chains one\n4: chains two\n\n5: lost one\n6: lost two\n\n(Chorus is sung again here.)',
  );
});

// Each answer breaks one rule for the six lines of `LYRICS`: the first goes on at 4 where 3 is
// due, the second stops at 5, the third reaches 7.
test.each([
  ['leaves out a line', [section('Verse 1', 1, 2), section('Chorus', 4, 6)]],
  ['ends too early', [section('Verse 1', 1, 5)]],
  ['names lines that there are not', [section('Verse 1', 1, 7)]],
  ['names a section in which nothing is sung', [section('Instrumental', 1, 6)]],
  ['is empty', []],
])('an answer that %s leaves the sections to the rules', async (_, sections) => {
  const { claude } = scriptedClaude({ sections });
  // The warnings are taken out first, as they alone may differ from what the rules give.
  const { warnings, ...made } = await cleanupLyrics(LYRICS, { ...options, claude });
  const { warnings: own, ...byRules } = await cleanupLyrics(LYRICS, options);
  expect(made).toEqual(byRules);
  expect(warnings).toEqual([...own, 'Claude gave an answer Orvella could not use, so its offline rules were used instead.']);
});

test('a text that is no song is not sent to the language model', async () => {
  // The section would fit all 401 lines, so only the limit of 400 can keep the long text from
  // being sent.
  const { claude, asked } = scriptedClaude({ sections: [section('Verse 1', 1, 401)] });
  for (const text of ['', 'word\n'.repeat(401)]) expect(await cleanupLyrics(text, { ...options, claude })).toMatchObject({ by: 'rules' });
  expect(asked).toEqual([]);
});

test('no paste keeps the operator waiting until this test gives up', async () => {
  // Exactly 50,000 characters of one piece over and over, where a pattern that tries too many ways
  // to match would run out of the test's time.
  const most = (piece: string) => piece.repeat(Math.ceil(50_000 / piece.length)).slice(0, 50_000);
  for (const piece of ['a', '1', 'x ', 'Cb', 'by ', '| ', '[', 'key ', 'a\n', 'G D\n', 'a\n\n']) {
    expect(await cleanupLyrics(most(piece), options)).toMatchObject({ by: 'rules' });
  }
});
