/*
 * Checks line breaks and letter sizes with a made-up letter width, so that the results can be
 * worked out by hand, without a font or a canvas.
 */
import { expect, test } from 'vitest';
import { fitText, LINE_HEIGHT } from './fitText.ts';

const box = { width: 160, height: 80 };
/** A typewriter's letters. */
const widthInEm = (word: string) => word.length * 0.5;

// At size 12 a line holds 160 / 12 = 13.3 em. Filling it greedily would leave "blessing" alone,
// hence the even break. The hundred letters take 50 em, and 160 / 50 is 3.2.
test.each([
  ['a short line is as large as it may be', 'Welcome', ['Welcome'], 12],
  ['typed lines stay, an empty one too', 'Holy, holy, holy\r\n\nLord  God', ['Holy, holy, holy', '', 'Lord God'], 12],
  ['a long line breaks into even ones', 'Come, Thou fount of every blessing', ['Come, Thou fount', 'of every blessing'], 12],
  ['a very long word gets smaller letters', 'x'.repeat(100), ['x'.repeat(100)], 3.2],
])('%s', (_, text, lines, size) => {
  const fitted = fitText(text, box, 12, widthInEm);
  expect(fitted.lines).toEqual(lines);
  expect(fitted.size).toBeLessThanOrEqual(size);
  // Sizes shrink in steps of 2 percent, so the result may lie just below the exact one.
  expect(fitted.size).toBeGreaterThan(size * 0.97);
});

test('nothing is cut off, however much was typed', () => {
  const text = 'And can it be that I should gain an interest in the Saviour’s blood? '.repeat(60);
  const { lines, size } = fitText(text, box, 12, widthInEm);
  expect(lines.join(' ')).toBe(text.trim());
  expect(lines.length * size * LINE_HEIGHT).toBeLessThanOrEqual(box.height);
  for (const line of lines) expect(widthInEm(line) * size).toBeLessThanOrEqual(box.width + 1e-6);
});
