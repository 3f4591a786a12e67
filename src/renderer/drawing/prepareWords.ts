import type { Size } from '../../shared/outputs/placePicture.ts';
import { formatCountdown, shownEnd } from '../../shared/show/countdownText.ts';
import type { LayerContent, LayerId } from '../../shared/show/layers.ts';
import { drawCountdown } from './drawCountdown.ts';
import { drawLowerThird } from './drawLowerThird.ts';
import { drawTicker } from './drawTicker.ts';
import { drawBanner, drawCorner, drawWhole, type WordRooms } from './drawWords.ts';
import { fontLoaded } from './fonts.ts';
import type { Pen } from './Pen.ts';
import { DISPLAY, wordFont } from './plainWords.ts';
import { timeOfDay } from './timeOfDay.ts';

const DIGITS = '0123456789 AMP:';

type TextContent = Extract<LayerContent, { kind: 'text' }>;
type WordsContent = TextContent | Extract<LayerContent, { kind: 'message' | 'clock' | 'countdown' }>;

export interface PreparedWords {
  /** On a canvas of that size, over what is there. A ticker stands at its beginning. */
  draw(pen: Pen, canvas: Size): void;
  /** The one that they tell. When it changes, they are to be drawn again. */
  time?(): string;
}

/** Ends when their fonts are there. */
export async function prepareWords(layer: LayerId, content: WordsContent, rooms: WordRooms): Promise<PreparedWords> {
  switch (content.kind) {
    case 'text':
      await fontsReady(content.text);
      return { draw: (pen, canvas) => drawByLayer(pen, layer, content, rooms, canvas) };
    case 'message': {
      const { text, style } = content;
      await fontsReady(text);
      return { draw: (pen, canvas) => (style === 'ticker' ? drawTicker(pen, text, canvas) : drawBanner(pen, text, rooms, canvas)) };
    }
    case 'clock': {
      // People of all languages read the screens.
      const time = () => timeOfDay(Date.now(), content.format, 'en');
      await fontsReady(DIGITS);
      return { time, draw: (pen, canvas) => drawCorner(pen, time(), rooms, canvas) };
    }
    case 'countdown': {
      const { label, fullscreen } = content;
      const time = () => formatCountdown(shownEnd(content, Date.now()), Date.now()).text;
      await fontsReady(label + DIGITS);
      if (fullscreen) return { time, draw: (pen, canvas) => drawCountdown(pen, label, time(), canvas) };
      return { time, draw: (pen, canvas) => drawCorner(pen, label ? `${label} ${time()}` : time(), rooms, canvas) };
    }
  }
}

/** The words can be measured and drawn. */
const fontsReady = (text: string): Promise<unknown> =>
  Promise.all([fontLoaded(wordFont(48), text), fontLoaded(`500 48px ${DISPLAY}`, text)]);

/** Each layer has its place for it. */
function drawByLayer(pen: Pen, layer: LayerId, { text, style }: TextContent, rooms: WordRooms, canvas: Size): void {
  if (layer === 'props') drawCorner(pen, text, rooms, canvas);
  else if (layer === 'lowerThird') drawLowerThird(pen, text, style, canvas.w, canvas.h);
  else if (layer === 'messages') drawBanner(pen, text, rooms, canvas);
  else drawWhole(pen, text, rooms, canvas);
}
