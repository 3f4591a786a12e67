/*
 * Checks how text is broken into lines and shrunk to fit its box, and then the breaking alone. The
 * expected sizes depend on a ruler whose letters are each half as wide as the font is high.
 */
import { expect, test } from 'vitest';
import { typewriter } from '../../../test/typewriter.ts';
import { DEFAULT_THEME_DEF } from '../../shared/library/themes.ts';
import { layoutText, wrap } from './layoutText.ts';
import type { WordStyle } from './textStyle.ts';

/**
 * A line height of 1 makes the text's height simply its lines times its size.
 */
const style = (changes: Partial<WordStyle>): WordStyle => ({ ...DEFAULT_THEME_DEF.text, fontSize: 40, lineHeight: 1, ...changes });
const box = { w: 200, h: 100 };

// Sizes go in steps of 0.5, with 0.5 px of tolerance. Three lines at 33.5 are 100.5 high and just
// pass; at 34 they would be 102. Sixteen letters at 25 are 200 wide. With a spacing of 10, ten
// letters lose 100 px to it at any size, which leaves 100 for the letters and so a size of 20.
test.each<[string, string, Partial<WordStyle>, number, string[]]>([
  ['a text that fits has its full size', 'Holy, holy', {}, 40, ['Holy, holy']],
  ['typed lines stay, empty ones too', 'Holy\r\n\nLord', { fontSize: 30 }, 30, ['Holy', '', 'Lord']],
  ['nothing is one empty line', '', {}, 40, ['']],
  ['a text that is too high gets smaller', 'Holy, holy, holy Lord God', {}, 33.5, ['Holy, holy,', 'holy Lord', 'God']],
  ['a long word is never broken', 'Donaudampfschiff', {}, 25, ['Donaudampfschiff']],
  ['without fitting it runs out of its box', 'Donaudampfschiff ahoy', { autoFit: false }, 40, ['Donaudampfschiff', 'ahoy']],
  ['the smallest size overflows', 'x'.repeat(200), {}, 4, ['x'.repeat(200)]],
  ['one line stays one', 'Holy, \n holy, holy', { noWrap: true }, 25, ['Holy, holy, holy']],
  ['capitals are measured as they are drawn', 'straße', { uppercase: true, fontSize: 60 }, 57, ['STRASSE']],
  ['letter spacing does not shrink', 'abcdefghij', { letterSpacing: 10 }, 20, ['abcdefghij']],
  ['the levels of an imported list stay apart', '• A\n\u2003\u2003• B', {}, 40, ['• A', '\u2003\u2003• B']],
  ['a French mark stays with its word', 'victoire pour\u00a0!', { autoFit: false, fontSize: 28 }, 28, ['victoire', 'pour\u00a0!']],
])('%s', (_, text, changes, size, lines) => {
  expect(layoutText(typewriter, text, style(changes), box)).toEqual({ size, lines });
});

test('a text is broken in the present font', () => {
  // It has no font to set, as `wrap` only measures. Ten characters are exactly 100 wide and still
  // fit.
  const ruler = { measureText: (text: string) => ({ width: text.length * 10 }) };
  expect(wrap(ruler, 'Come, Thou fount\nof every blessing', 100)).toEqual(['Come, Thou', 'fount', 'of every', 'blessing']);
});
