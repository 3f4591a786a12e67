/*
 * Measures how fast slides are drawn, in two parts. First ten texts that shrink to fit, without
 * and with shadows, are compared with plain lines on one shared canvas. Then 300 thumbnails are
 * drawn in turns while a message loop records the longest time that the page was busy. Fonts are
 * loaded before the comparisons, so that they time the drawing alone.
 */
import { compare } from '../../bench/compare.ts';
import { DrawingTurns } from '../../src/renderer/drawing/DrawingTurns.ts';
import { drawElements } from '../../src/renderer/drawing/drawElements.ts';
import { addFonts, fontsFor } from '../../src/renderer/drawing/fonts.ts';
import type { Pen } from '../../src/renderer/drawing/Pen.ts';
import type { Shadow } from '../../src/shared/library/textStyles.ts';
import { DEFAULT_THEME_DEF } from '../../src/shared/library/themes.ts';
import { frameFor } from '../../src/shared/outputs/slideFrame.ts';
import { element, textSlide } from '../../src/shared/show/textSlides.ts';

addFonts();

// The same words at every run, and always others: a text that was drawn before is quicker.
let seed = 1;
/**
 * Gives 0 up to `most` − 1. From seed 1 the next seed is 16807, so `upTo(8)` gives 7 and the first
 * word has 2 + 7 = 9 letters. The seed must never start at 0, as it would stay there.
 */
const upTo = (most: number) => {
  seed = (seed * 16_807) % 2_147_483_647;
  return seed % most;
};
const word = () => Array.from({ length: 2 + upTo(8) }, () => String.fromCharCode(97 + upTo(26))).join('');
const words = (count: number) => Array.from({ length: count }, word).join(' ');

const canvasOf = (width: number): Pen => {
  const pen = new OffscreenCanvas(width, (width * 9) / 16).getContext('2d');
  if (!pen) throw new Error('No canvas');
  return pen;
};
/** Drawing only takes notes until somebody looks. */
const look = (pen: Pen) => pen.getImageData(0, 0, 1, 1).data[0];

const tenTexts = (shadow: Shadow | null) =>
  Array.from({ length: 10 }, (_, i) => {
    // Two columns and five rows fill the screen: text 3 stands at x 960, y 216.
    const box = { x: (i % 2) * 960, y: Math.floor(i / 2) * 216, w: 940, h: 200 };
    return element(String(i), box, words(20), { ...DEFAULT_THEME_DEF.text, fontSize: 60, shadow });
  });
const screen = canvasOf(1920);
const frame = frameFor(1920, 1080);
/**
 * Looking at a pixel at the end makes the drawing really happen within the measured time.
 */
function drawn(draw: () => void): number | undefined {
  screen.clearRect(0, 0, 1920, 1080);
  draw();
  return look(screen);
}
/**
 * The yardstick: 40 lines of 5 words are 200 words, as many as ten texts of 20.
 */
function plainLines(): void {
  screen.font = '700 40px "Inter Tight Variable"';
  for (let line = 0; line < 40; line++) screen.fillText(words(5), (line % 2) * 960, line * 26);
}

await fontsFor(tenTexts(null));
// Less than 25 ms: more than 40 a second.
compare(
  '10 texts that shrink to fit',
  () => drawn(() => drawElements(screen, tenTexts(null), frame, new Map())),
  () => drawn(plainLines),
);
compare(
  'the same with soft shadows',
  () => drawn(() => drawElements(screen, tenTexts(DEFAULT_THEME_DEF.text.shadow), frame, new Map())),
  () => drawn(plainLines),
);

/**
 * Made before the clock starts, so that inventing words is not counted.
 */
const slides = Array.from({ length: 300 }, () => textSlide(DEFAULT_THEME_DEF, `${words(6)}\n${words(30)}`, words(8)));
const turns = new DrawingTurns();
let longestMs = 0;
let lastAt = performance.now();
// As the operator's next key would, this waits until the page is free.
const { port1, port2 } = new MessageChannel();
// Sends itself the next message on arrival, so the gap between two is how long the page was kept
// busy. Work that blocks for 80 ms shows as a gap of at least 80.
port1.onmessage = () => {
  longestMs = Math.max(longestMs, performance.now() - lastAt);
  lastAt = performance.now();
  port2.postMessage(null);
};
port2.postMessage(null);

// Less than 6 s, and never busy for more than 50 ms.
const startedAt = performance.now();
// The 300 are begun together; `turns` decides when each may draw.
await Promise.all(
  slides.map(async ({ elements }) => {
    const canvas = document.createElement('canvas');
    canvas.width = 320;
    canvas.height = 180;
    document.body.append(canvas);
    await fontsFor(elements);
    await turns.take(() => {
      const pen = canvas.getContext('2d');
      if (pen) drawElements(pen, elements, frameFor(320, 180), new Map());
    });
  }),
);
// A timer set inside the frame callback runs after that callback, which gives the browser the
// chance to paint the last thumbnails before the clock is read.
await new Promise((shown) => requestAnimationFrame(() => setTimeout(shown)));
const seconds = ((performance.now() - startedAt) / 1000).toFixed(1);
console.log(`300 thumbnails                  ${seconds} s   the page was never busy for more than ${Math.round(longestMs)} ms`);
// Ends the message loop, which would otherwise keep itself going.
port1.close();
