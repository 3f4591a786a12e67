import { expect, test } from 'vitest';
import { DEFAULT_THEME_DEF, type ThemeDef } from '../library/themes.ts';
import { fitSong, fitText } from './fitText.ts';
import { charEm, lineWidth, themeMetrics } from './textWidths.ts';

const { text, footer } = DEFAULT_THEME_DEF;
/** Every letter is 60 pixels wide: 31 of them make a line, 9 lines a page. */
const theme: ThemeDef = {
  ...DEFAULT_THEME_DEF,
  text: { ...text, fontFamily: 'JetBrains Mono', fontSize: 100 },
  footer: { ...footer, show: 'none' },
  safeArea: { top: 0, right: 0, bottom: 0, left: 0 },
};

test.each([
  ['Amazing  grace,\thow sweet', ['Amazing grace, how sweet']],
  ['Amazing grace, how sweet the sound', ['Amazing grace,', 'how sweet the sound']],
  ['Praise him all creatures here below', ['Praise him all', 'creatures here below']],
  ['I once was lost in darkest night till you came', ['I once was lost', 'in darkest night till you came']],
  ['We will follow the shepherd home again', ['We will follow', 'the shepherd home again']],
  [`${'o'.repeat(35)} Lord`, [`${'o'.repeat(30)}-`, 'ooooo', 'Lord']],
  ['é'.normalize('NFD').repeat(32), [`${'é'.normalize('NFD').repeat(30)}-`, 'éé'.normalize('NFD')]],
  [' \n \n\t', []],
])('%j is shown in the lines %j', (line, lines) => {
  expect(fitText(line, theme)).toBe(lines.join('\n'));
});

test('letters that are wider than the slide stand alone', () => {
  const narrow = { ...theme, safeArea: { ...theme.safeArea, left: 89 } };
  expect(fitText('Amen', { ...narrow, text: { ...theme.text, fontSize: 400 } })).toBe('A-\nm-\n\ne-\nn');
});

test.each([
  [5, 4, [3, 2]],
  [9, undefined, [9]],
  [10, 50, [5, 5]],
  [3, 0, [1, 1, 1]],
])('%i lines, %s at most on a slide, stand on slides of %j', (count, most, pages) => {
  const lines = Array.from({ length: count }, (_, line) => `${line}`).join('\n');
  const fitted = fitText(`${lines}\r\n \r\nAmen`, theme, most);
  expect(fitted.split('\n\n').map((page) => page.split('\n').length)).toEqual([...pages, 1]);
});

test('the two halves of a long line stay on one slide', () => {
  const long = 'Amazing grace, how sweet the sound';
  expect(fitText(`One\nTwo\n${long}\nFour`, theme, 3)).toBe('One\nTwo\n\nAmazing grace,\nhow sweet the sound\nFour');
});

test('a song is fitted without the chords over its old lines', () => {
  const section = { label: 'Verse', type: 'verse', text: 'a\nb', chords: '[G]a\nb', translation: 'c' } as const;
  const song = { title: 'Song', author: null, copyright: null, ccliNumber: null, themeId: null, arrangement: [], sections: [section] };
  expect(fitSong(song, theme, 1).sections).toEqual([{ label: 'Verse', type: 'verse', text: 'a\n\nb', translation: 'c' }]);
});

test('letters are about as wide as in the font of the theme', () => {
  expect(['e', 'é', '\u0301', '你', '’', '…', '😀', 'ж'].map(charEm)).toEqual([0.556, 0.556, 0, 1, 0.278, 1, 0.722, 0.722]);
  const width = (changes: Partial<ThemeDef['text']>) => lineWidth('mi', { ...theme, text: { ...text, fontSize: 1000, ...changes } });
  expect(width({ fontFamily: 'Arial' })).toBeCloseTo(1167);
  expect(width({ fontFamily: 'Arial', uppercase: true, outline: { color: '#000000', width: 5 } })).toBeCloseTo(1121);
  expect(width({ fontFamily: 'Comic', bold: false })).toBeCloseTo(1167 * 1.25 * 0.95);
});

test.each([
  ['none', 7],
  ['first', 6],
  ['all', 6],
] as const)('with a footer on %s slides, each has room for %i lines', (show, lines) => {
  const large = { ...DEFAULT_THEME_DEF, text: { ...text, fontSize: 100 }, footer: { ...footer, show } };
  expect(themeMetrics(large).maxLines).toBe(lines);
});
