import type { ThemeDef } from '../library/themes.ts';
import { SLIDE_HEIGHT, SLIDE_WIDTH } from './slideCanvas.ts';
import { FOOTER_GAP, footerHeight } from './textSlides.ts';

/** What the words of a theme have room in, in pixels of the slide. */
export interface ThemeMetrics {
  boxWidth: number;
  boxHeight: number;
  lineHeightPx: number;
  maxLines: number;
}

/** Widths in em of the characters from the space to the tilde. */
const ARIAL_BOLD = [
  0.278, 0.333, 0.474, 0.556, 0.556, 0.889, 0.722, 0.238, 0.333, 0.333, 0.389, 0.584, 0.278, 0.333, 0.278, 0.278, 0.556, 0.556, 0.556,
  0.556, 0.556, 0.556, 0.556, 0.556, 0.556, 0.556, 0.333, 0.333, 0.584, 0.584, 0.584, 0.611, 0.975, 0.722, 0.722, 0.722, 0.722, 0.667,
  0.611, 0.778, 0.722, 0.278, 0.556, 0.722, 0.611, 0.833, 0.722, 0.778, 0.667, 0.778, 0.722, 0.667, 0.611, 0.722, 0.667, 0.944, 0.667,
  0.667, 0.611, 0.333, 0.278, 0.333, 0.584, 0.556, 0.333, 0.556, 0.611, 0.556, 0.611, 0.556, 0.333, 0.611, 0.611, 0.278, 0.278, 0.556,
  0.278, 0.889, 0.611, 0.611, 0.611, 0.611, 0.389, 0.556, 0.333, 0.611, 0.556, 0.778, 0.556, 0.556, 0.5, 0.389, 0.28, 0.389, 0.584,
];
const FIRST = ' '.charCodeAt(0);
const UNKNOWN_CHARACTER = 0.722;

/** Against Arial Bold. */
const FONT_SCALE = new Map([
  ['inter tight variable', 0.97],
  ['fraunces variable', 1.06],
  ['arial', 1],
  ['georgia', 1.12],
  ['segoe ui', 1.01],
  ['tahoma', 1.08],
  ['times new roman', 1.02],
  ['trebuchet ms', 1.02],
  ['verdana', 1.22],
  ['impact', 0.9],
]);
const UNKNOWN_FONT_SCALE = 1.25;
const REGULAR_WEIGHT = 0.95;
const MONOSPACED = 'jetbrains mono';
const MONOSPACED_EM = 0.6;

/** Leaves room for what the widths get wrong. */
const WIDTH_MARGIN = 0.98;

const MARK = /^\p{M}$/u;
/** Chinese, Japanese, Korean and the like. */
const WIDE = /^[\u1100-\u115f\u2e80-\ua4cf\uac00-\ud7a3\uf900-\ufaff\uff00-\uff60]$/;
const PUNCTUATION = new Map([
  ...[...'’‘‚'].map((mark) => [mark, 0.278] as const),
  ...[...'“”„'].map((mark) => [mark, 0.5] as const),
  ['–', 0.556],
  ['—', 1],
  ['…', 1],
]);

/** The width of one character, about as in Arial Bold. */
export function charEm(character: string): number {
  const known = ARIAL_BOLD[character.charCodeAt(0) - FIRST];
  if (known !== undefined) return known;
  if (MARK.test(character)) return 0;
  if (WIDE.test(character)) return 1;
  // An accented letter is as wide as its letter.
  const letter = character.normalize('NFD').charCodeAt(0) - FIRST;
  return PUNCTUATION.get(character) ?? ARIAL_BOLD[letter] ?? UNKNOWN_CHARACTER;
}

export function themeMetrics(theme: ThemeDef): ThemeMetrics {
  const { safeArea, text, footer } = theme;
  // The same for every slide, also where only the first has a footer: a page may come first.
  const band = footer.show === 'none' ? 0 : footerHeight(theme) + FOOTER_GAP;
  const boxHeight = SLIDE_HEIGHT * (1 - (safeArea.top + safeArea.bottom) / 100) - band;
  const lineHeightPx = text.fontSize * text.lineHeight;
  return {
    boxWidth: SLIDE_WIDTH * (1 - (safeArea.left + safeArea.right) / 100),
    boxHeight,
    lineHeightPx,
    maxLines: Math.max(1, Math.floor(boxHeight / lineHeightPx)),
  };
}

/** About how wide a line will be, in pixels of the slide. */
export function lineWidth(line: string, { text }: ThemeDef): number {
  const family = text.fontFamily.toLowerCase();
  const scale = (FONT_SCALE.get(family) ?? UNKNOWN_FONT_SCALE) * (text.bold ? 1 : REGULAR_WEIGHT);
  let em = 0;
  for (const character of text.uppercase ? line.toUpperCase() : line) {
    if (family !== MONOSPACED) em += charEm(character) * scale;
    else if (!MARK.test(character)) em += MONOSPACED_EM;
  }
  return em * text.fontSize + 2 * (text.outline?.width ?? 0);
}

/** How wide a line may be to fit. */
export const lineRoom = (theme: ThemeDef): number => themeMetrics(theme).boxWidth * WIDTH_MARGIN;
