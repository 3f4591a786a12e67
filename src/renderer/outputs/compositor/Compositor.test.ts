/*
 * Drives a Compositor with a clock set by hand and a surface that notes what it is told to draw.
 * open builds all of it; the tests then give layers their sources with set, take them off with
 * clear, and move the time with at. A transition counts from the time last given to at, so the
 * order of these calls is part of each case.
 */
import { expect, test } from 'vitest';
import { NO_ANIMATION } from '../../../shared/library/slideDocs.ts';
import { Compositor } from './Compositor.ts';
import type { Source, Transition } from './messages.ts';
import type { Rect, Surface, Texture } from './Surface.ts';

const CUT: Transition = { type: 'cut', durationMs: 0 };
const FADE: Transition = { type: 'fade', durationMs: 400 };

/** Notes what is drawn, and which bitmaps are still held. */
class NotingSurface implements Surface {
  readonly width = 1920;
  readonly height = 1080;
  readonly held = new Set<string>();
  drawn: { name: string; opacity: number; rect: Rect; added: boolean }[] = [];
  #added = false;

  resize(): void {}
  clear(): void {
    this.drawn = [];
  }
  addUp(on: boolean): void {
    this.#added = on;
  }
  /**
   * The bitmaps here are strings, so each serves as its own name. The name is held until free is
   * called, which shows a texture that was forgotten.
   */
  keep(bitmap: ImageBitmap): Texture {
    const name = String(bitmap);
    this.held.add(name);
    return {
      width: 1920,
      height: 1080,
      draw: (rect, opacity) => {
        // Fails at the drawing and not in keep, so the layer has been taken in before it goes
        // wrong.
        if (name === 'broken') throw new Error('No picture');
        this.drawn.push({ name, opacity, rect, added: this.#added });
      },
      free: () => this.held.delete(name),
    };
  }
  fill(): void {}
}

// biome-ignore lint/plugin: the compositor hands a bitmap on and never looks into it
const bitmap = (name: string) => name as unknown as ImageBitmap;
const picture = (name: string): Source => ({ type: 'bitmap', bitmap: bitmap(name), fit: 'cover' });
const band = (name: string, exitMs = 300): Source => ({
  type: 'parts',
  parts: [{ bitmap: bitmap(name), animation: NO_ANIMATION, pivot: [960, 900] }],
  exit: { animation: { type: 'slide-up', durationMs: exitMs, delayMs: 0 }, pivot: [960, 900] },
});

function open() {
  const surface = new NotingSurface();
  const problems: string[] = [];
  let now = 0;
  const compositor = new Compositor({ surface, now: () => now, report: (problem) => problems.push(problem) });
  compositor.show();
  /** What stands on the canvas then, with its opacity. */
  const at = (time: number) => {
    now = time;
    compositor.frame(now);
    return Object.fromEntries(surface.drawn.map(({ name, opacity }) => [name, Math.round(opacity * 100) / 100]));
  };
  return { surface, problems, compositor, at };
}

test('a slide that comes during a fade takes over from where the fade is, and nothing is kept that nobody sees', () => {
  const { surface, compositor, at } = open();
  compositor.set({ layer: 'slide', source: picture('one'), transition: CUT });
  at(0);
  compositor.set({ layer: 'slide', source: picture('two'), transition: FADE });
  expect(at(100)).toEqual({ one: 0.75, two: 0.25 });
  compositor.set({ layer: 'slide', source: picture('three'), transition: FADE });
  // "one" was still at 0.75, yet it is freed as soon as "three" comes.
  expect([...surface.held]).toEqual(['two', 'three']);
  // The new fade begins at 100 with what "two" had reached: 0.25 × 0.75 = 0.1875, rounded to 0.19.
  expect(at(200)).toEqual({ two: 0.19, three: 0.25 });
  expect(at(500)).toEqual({ three: 1 });
  compositor.clear('slide', FADE);
  at(900);
  expect(surface.held.size).toBe(0);
});

test('a band whose words change is never thinner, however fast they change', () => {
  const { surface, compositor, at } = open();
  compositor.set({ layer: 'slide', source: band('one'), transition: CUT });
  at(0);
  for (const [words, time] of [
    ['two', 0],
    ['three', 100],
    ['four', 150],
  ] as const) {
    at(time);
    compositor.set({ layer: 'slide', source: band(words), transition: FADE, continuing: true });
    for (const later of [0, 40]) {
      const seen = Object.values(at(time + later)).reduce((sum, opacity) => sum + opacity, 0);
      expect(seen).toBeCloseTo(1);
      // Drawn over each other, two halves would cover 0.5 + 0.5 × 0.5 = 0.75; added up they give
      // 1.
      expect(surface.drawn.every(({ added }) => added)).toBe(true);
    }
  }
});

test('a band leaves by its own way', () => {
  const { surface, compositor, at } = open();
  compositor.set({ layer: 'slide', source: band('verse'), transition: CUT });
  at(0);
  compositor.clear('slide', CUT);
  at(150);
  // Cleared with a cut, it still takes the 300 ms of its own exit. Half way, an eighth of the
  // opacity is left and the whole picture stands 70 px lower. Read from drawn, as at would round
  // 0.125 to 0.13.
  expect(surface.drawn[0]).toMatchObject({ opacity: 0.125, rect: { x: 0, y: 70, w: 1920, h: 1080 } });
  expect(at(300)).toEqual({});
  expect(surface.held.size).toBe(0);
});

test('what had not come yet does not flash up when the slide leaves', () => {
  const { compositor, at } = open();
  const late = { bitmap: bitmap('late'), animation: { type: 'fade', durationMs: 500, delayMs: 2000 }, pivot: [0, 0] } as const;
  compositor.set({ layer: 'slide', source: { type: 'parts', parts: [late] }, transition: CUT });
  at(1000);
  compositor.clear('slide', FADE);
  // At 1000 the part still had 1000 ms of its delay to wait. An empty object means that it is not
  // drawn at all, not even at opacity 0.
  expect(at(1100)).toEqual({});
});

test('a layer that cannot be drawn is taken off alone', () => {
  const { problems, compositor, at } = open();
  compositor.set({ layer: 'slide', source: picture('words'), transition: CUT });
  compositor.set({ layer: 'logo', source: picture('broken'), transition: CUT });
  at(0);
  // Set after the failure, to show that other layers still come in.
  compositor.set({ layer: 'props', source: picture('clock'), transition: CUT });
  expect(at(20)).toEqual({ words: 1, clock: 1 });
  // Reported once, although two frames have been drawn.
  expect(problems).toEqual([expect.stringContaining('The logo layer failed to draw and was taken off: Error: No picture')]);
});

test('a ticker goes on where it was and comes in again on the right; nothing else is drawn while it stands still', () => {
  const { surface, compositor, at } = open();
  const xOfWords = (time: number) => {
    at(time);
    return surface.drawn.find(({ name }) => name === 'words')?.rect.x;
  };
  const ticker = { type: 'ticker', band: bitmap('band'), strip: bitmap('words'), y: 0, speed: 100, elapsedMs: 20_000 } as const;
  compositor.set({ layer: 'messages', source: ticker, transition: CUT });
  // In 20 s at 100 px a second the words have gone 2000 px from the right edge.
  expect(xOfWords(0)).toBe(1920 - 2000);
  expect(xOfWords(18_000)).toBe(1920 - 3800);
  // One round is 1920 px of canvas and 1920 px of strip, 3840 in all: after 39 s and 3900 px they
  // are 60 px into the next.
  expect(xOfWords(19_000)).toBe(1920 - 60);

  compositor.set({ layer: 'messages', source: picture('banner'), transition: FADE });
  expect(compositor.frame(19_100)).toBe(true);
  // The fade of 400 ms that began at 19 000 is over, so the answer turns to false.
  expect(compositor.frame(19_400)).toBe(false);
  // Emptied by hand, so that anything found in it later was drawn by the next frame.
  surface.clear();
  compositor.frame(19_500);
  expect(surface.drawn).toEqual([]);
});
