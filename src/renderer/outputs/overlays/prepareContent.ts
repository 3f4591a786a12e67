import { formatCountdown, shownEnd } from '../../../shared/show/countdownText.ts';
import type { DrawnSlide } from '../../../shared/show/drawnSlides.ts';
import type { LayerId, OutputContent } from '../../../shared/show/layers.ts';
import type { MessageContent } from '../../../shared/show/messages.ts';
import { fontLoaded, fontsFor } from '../../drawing/fonts.ts';
import { loadImages } from '../../drawing/loadImages.ts';
import type { PictureCache } from '../../drawing/PictureCache.ts';
import { DISPLAY, wordFont } from '../../drawing/plainWords.ts';
import type { Source } from '../compositor/messages.ts';
import type { Screen } from './bitmaps.ts';
import { formatClock } from './formatClock.ts';
import { renderCountdown } from './renderCountdown.ts';
import { renderText } from './renderText.ts';
import { renderTicker } from './renderTicker.ts';
import { overlayParts, slideParts } from './slideParts.ts';

/** Of the screen's height, in a second. */
const TICKER_SPEED = 0.13;
/** One that began so lately begins at its beginning. */
const TICKER_BEGINS_MS = 500;
const DIGITS = '0123456789 AMP:';

/** A content whose fonts and pictures are there. */
export interface PreparedContent {
  draw(screen: Screen): Promise<Source>;
  /** The time that it shows. When it changes, the content is to be drawn again. */
  time?(): string;
}

export interface PreparingNeeds {
  pictures: PictureCache;
  logError(problem: string): void;
}

/** Null for what only the two lowest layers show. */
export async function prepareContent(layer: LayerId, content: OutputContent, needs: PreparingNeeds): Promise<PreparedContent | null> {
  const asBitmap = async (bitmap: Promise<ImageBitmap>): Promise<Source> => ({ type: 'bitmap', bitmap: await bitmap, fit: 'cover' });
  switch (content.kind) {
    case 'color':
      return { draw: async () => ({ type: 'color', color: fractions(content.color) }) };
    case 'text':
      await fontsReady(content.text);
      return { draw: (screen) => asBitmap(renderText(layer, content.text, screen, content.style)) };
    case 'image': {
      const picture = await needs.pictures.load(content.mediaUrl);
      // The compositor gets a copy of its own.
      return { draw: async () => ({ type: 'bitmap', bitmap: await createImageBitmap(picture), fit: content.fit }) };
    }
    case 'slide':
      return prepareSlide(content.slide, needs);
    case 'message':
      await fontsReady(content.text);
      return {
        draw: (screen) => (content.style === 'ticker' ? ticker(content, screen) : asBitmap(renderText('messages', content.text, screen))),
      };
    case 'clock': {
      const time = () => formatClock(new Date(), content.format);
      await fontsReady(DIGITS);
      return { time, draw: (screen) => asBitmap(renderText('props', time(), screen)) };
    }
    case 'countdown': {
      const { label, fullscreen } = content;
      const time = () => formatCountdown(shownEnd(content, Date.now()), Date.now()).text;
      await fontsReady(label + DIGITS);
      const corner = (screen: Screen) => renderText('props', label ? `${label} ${time()}` : time(), screen);
      return { time, draw: (screen) => asBitmap(fullscreen ? renderCountdown(label, time(), screen) : corner(screen)) };
    }
    default:
      return null;
  }
}

/** The words can be measured and drawn. */
const fontsReady = (text: string): Promise<unknown> =>
  Promise.all([fontLoaded(wordFont(48), text), fontLoaded(`500 48px ${DISPLAY}`, text)]);

async function prepareSlide(slide: DrawnSlide, { pictures: cache, logError }: PreparingNeeds): Promise<PreparedContent> {
  const { elements, overlay } = slide;
  const [pictures] = await Promise.all([loadImages(elements, cache, logError), fontsFor(elements)]);
  return { draw: (screen) => (overlay ? overlayParts(elements, overlay, pictures, screen) : slideParts(elements, pictures, screen)) };
}

async function ticker({ text, startedAt }: MessageContent & { startedAt?: number }, screen: Screen): Promise<Source> {
  const ran = startedAt === undefined ? 0 : Date.now() - startedAt;
  const elapsedMs = ran >= TICKER_BEGINS_MS ? ran : 0;
  return { type: 'ticker', ...(await renderTicker(text, screen)), y: 0, speed: TICKER_SPEED * screen.height, elapsedMs };
}

/** Of a colour as `#rrggbb`. */
function fractions(color: string): [number, number, number] {
  const part = (from: number) => Number.parseInt(color.slice(from, from + 2), 16) / 255;
  return [part(1), part(3), part(5)];
}
