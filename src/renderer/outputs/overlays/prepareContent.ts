/*
 * Gets a content ready for the compositor in two steps. `prepareContent` first waits for what the
 * kind needs, such as pictures or fonts, and hands back a `draw` that makes a source for the
 * screen it is given. A clock can so be drawn again whenever its `time` changes, without being
 * prepared again.
 */
import type { DrawnSlide } from '../../../shared/show/drawnSlides.ts';
import type { LayerId, OutputContent } from '../../../shared/show/layers.ts';
import type { MessageContent } from '../../../shared/show/messages.ts';
import { ON_SCREENS } from '../../drawing/drawWords.ts';
import { fontsFor } from '../../drawing/fonts.ts';
import { loadImages } from '../../drawing/loadImages.ts';
import type { PictureCache } from '../../drawing/PictureCache.ts';
import { prepareWords } from '../../drawing/prepareWords.ts';
import type { Source } from '../compositor/messages.ts';
import { bitmapOf, type Screen } from './bitmaps.ts';
import { renderTicker } from './renderTicker.ts';
import { overlayParts, slideParts } from './slideParts.ts';

/** Of the screen's height, in a second. */
const TICKER_SPEED = 0.13;
/** One that began so lately begins at its beginning. */
const TICKER_BEGINS_MS = 500;

/** A content whose fonts and pictures are there. */
export interface PreparedContent {
  draw(screen: Screen): Promise<Source>;
  /** The time that it shows. When it changes, the content is to be drawn again. */
  time?: (() => string) | undefined;
}

export interface PreparingNeeds {
  pictures: PictureCache;
  logError(problem: string): void;
}

/** Null for what only the two lowest layers show. */
export async function prepareContent(layer: LayerId, content: OutputContent, needs: PreparingNeeds): Promise<PreparedContent | null> {
  switch (content.kind) {
    case 'color':
      return { draw: async () => ({ type: 'color', color: fractions(content.color) }) };
    case 'image': {
      const picture = await needs.pictures.load(content.mediaUrl);
      // The compositor gets a copy of its own.
      return { draw: async () => ({ type: 'bitmap', bitmap: await createImageBitmap(picture), fit: content.fit }) };
    }
    case 'slide':
      return prepareSlide(content.slide, needs);
    case 'text':
    case 'message':
    case 'clock':
    case 'countdown': {
      const { draw, time } = await prepareWords(layer, content, ON_SCREENS);
      // A ticker uses neither the `draw` nor the `time` of its prepared words. Without a `time`
      // the caller sets no timer for it.
      if (content.kind === 'message' && content.style === 'ticker') return { draw: (screen) => ticker(content, screen) };
      const asBitmap = (screen: Screen) => bitmapOf(screen, (pen) => draw(pen, { w: screen.width, h: screen.height }));
      return { time, draw: async (screen) => ({ type: 'bitmap', bitmap: await asBitmap(screen), fit: 'cover' }) };
    }
    default:
      // The caller clears the layer when it gets null.
      return null;
  }
}

async function prepareSlide(slide: DrawnSlide, { pictures: cache, logError }: PreparingNeeds): Promise<PreparedContent> {
  const { elements, overlay } = slide;
  // A canvas does not draw its text again when a font arrives late, so the fonts are waited for
  // before there is a `draw`.
  const [pictures] = await Promise.all([loadImages(elements, cache, logError), fontsFor(elements)]);
  return { draw: (screen) => (overlay ? overlayParts(elements, overlay, pictures, screen) : slideParts(elements, pictures, screen)) };
}

async function ticker({ text, startedAt }: MessageContent & { startedAt?: number }, screen: Screen): Promise<Source> {
  // Taken at each draw, so that a redraw goes on where the words should be by now: begun 8000 ms
  // ago gives 8000, begun 300 ms ago gives 0. A start that lies ahead of this clock gives 0 too.
  const ran = startedAt === undefined ? 0 : Date.now() - startedAt;
  const elapsedMs = ran >= TICKER_BEGINS_MS ? ran : 0;
  return { type: 'ticker', ...(await renderTicker(text, screen)), y: 0, speed: TICKER_SPEED * screen.height, elapsedMs };
}

/** Of a colour as `#rrggbb`. */
function fractions(color: string): [number, number, number] {
  // `#ff8000` gives 1, 128 / 255 (about 0.5) and 0; the slices begin at 1 to pass over the `#`.
  const part = (from: number) => Number.parseInt(color.slice(from, from + 2), 16) / 255;
  return [part(1), part(3), part(5)];
}
