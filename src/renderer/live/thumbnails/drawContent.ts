import type { Translator } from '../../../i18n/translator.ts';
import { DEFAULT_LOWER_THIRD_STYLE } from '../../../shared/library/lowerThirds.ts';
import { frameFor } from '../../../shared/outputs/slideFrame.ts';
import { formatCountdown, shownEnd } from '../../../shared/show/countdownText.ts';
import type { CountdownContent, LayerContent, LayerId, LiveContent } from '../../../shared/show/layers.ts';
import { drawElements } from '../../drawing/drawElements.ts';
import { drawTransformed } from '../../drawing/drawImage.ts';
import { drawLowerThird } from '../../drawing/drawLowerThird.ts';
import { fitInto } from '../../drawing/fitInto.ts';
import { fontLoaded, fontsFor } from '../../drawing/fonts.ts';
import { loadImages } from '../../drawing/loadImages.ts';
import type { Pen } from '../../drawing/Pen.ts';
import { BAND, DISPLAY, INK, PANEL, SANS, wordFont } from '../../drawing/plainWords.ts';
import { timeOfDay } from '../../drawing/timeOfDay.ts';
import { image, images, thumbnailFor } from './thumbnailPictures.ts';

/** What stands for a film without a still picture, and for what only plays. */
const FILM_GROUND = '#181628';
const INPUT_GROUND = '#0d0c18';

/** Draws on a canvas of that size, over what is there. */
type Draw = (pen: Pen, w: number, h: number) => void;

/** Answers when the pictures and fonts of a content are there, as far as they can be had. What it answers draws without waiting. */
export async function drawContent(content: LayerContent, layer: LayerId, t: Translator): Promise<Draw> {
  switch (content.kind) {
    case 'color':
      return (pen, w, h) => fill(pen, w, h, content.color);
    case 'image': {
      const picture = await image(content.mediaUrl);
      const { transform, fit } = content;
      return (pen, w, h) => {
        if (!picture) return;
        if (transform) drawTransformed(pen, picture, { w: picture.width, h: picture.height }, transform, w, h);
        else cover(pen, picture, w, h, fit);
      };
    }
    case 'video': {
      const still = thumbnailFor(content.mediaUrl);
      const picture = still && (await image(still));
      return (pen, w, h) => {
        if (picture) cover(pen, picture, w, h, content.fit);
        else fill(pen, w, h, FILM_GROUND);
        pen.font = `${0.12 * h}px system-ui`;
        pen.textBaseline = 'top';
        pen.fillStyle = 'rgba(255, 255, 255, 0.75)';
        pen.fillText('▶', 0.04 * h, 0.03 * h);
      };
    }
    case 'live':
      return input(`● ${sourceWord(content.source, t)} · ${content.name}`, '#f87171');
    case 'web':
      return input(`🌐 ${hostOf(content.url)}`, '#9a96b3');
    case 'slide': {
      const { elements } = content.slide;
      // A picture that is missing is tried again at the next drawing.
      const [pictures] = await Promise.all([loadImages(elements, images, () => {}), fontsFor(elements)]);
      return (pen, w, h) => drawElements(pen, elements, frameFor(w, h), pictures);
    }
    case 'text': {
      await fontLoaded(wordFont(48), content.text);
      if (layer === 'lowerThird') {
        return (pen, w, h) => drawLowerThird(pen, content.text, content.style ?? DEFAULT_LOWER_THIRD_STYLE, w, h);
      }
      const [line = ''] = content.text.split(/\r?\n/, 1);
      return (pen, w, h) => write(pen, line, w / 2, h / 2, { font: wordFont(0.06 * h), color: INK, widest: 0.9 * w });
    }
    case 'message':
      await fontLoaded(wordFont(48), content.text);
      return (pen, w, h) => band(pen, content.text, w, h);
    case 'clock':
      await fontLoaded(wordFont(48), '0');
      return (pen, w, h) => corner(pen, timeOfDay(Date.now(), content.format, t.locale), w, h);
    case 'countdown':
      return drawCountdown(content);
  }
}

/** Covers the canvas, or fits inside of it and leaves what lies beside. */
function cover(pen: Pen, picture: ImageBitmap, w: number, h: number, fit: 'cover' | 'contain'): void {
  const placed = fitInto(picture, { x: 0, y: 0, w, h }, fit);
  pen.imageSmoothingQuality = 'high';
  pen.drawImage(picture, placed.x, placed.y, placed.w, placed.h);
}

/** A message, across the top. */
function band(pen: Pen, text: string, w: number, h: number): void {
  const u = h / 100;
  pen.fillStyle = BAND.color;
  pen.fillRect(0, 0, w, 7.5 * u);
  write(pen, text, w / 2, 3.75 * u, { font: wordFont(4 * u), color: BAND.ink, widest: 0.94 * w });
}

/** A clock, or a countdown that leaves the picture free. */
function corner(pen: Pen, text: string, w: number, h: number): void {
  const u = h / 100;
  pen.font = wordFont(5 * u);
  const width = pen.measureText(text).width + 3 * u;
  pen.fillStyle = PANEL;
  pen.beginPath();
  pen.roundRect(w - width - 3 * u, h - 15 * u, width, 8 * u, u);
  pen.fill();
  pen.textAlign = 'right';
  pen.textBaseline = 'middle';
  pen.fillStyle = INK;
  pen.fillText(text, w - 4.5 * u, h - 11 * u);
}

/** "www.example.org" is known as "example.org". */
function hostOf(url: string): string {
  return URL.canParse(url) ? new URL(url).hostname.replace(/^www\./, '') : url;
}

function remaining(countdown: CountdownContent, now = Date.now()): string {
  return formatCountdown(shownEnd(countdown, now), now).text;
}

async function drawCountdown(countdown: CountdownContent): Promise<Draw> {
  const { label, fullscreen } = countdown;
  await Promise.all([fontLoaded(wordFont(48), `${label}0`), fontLoaded(`500 48px ${DISPLAY}`, label)]);
  if (!fullscreen) return (pen, w, h) => corner(pen, label ? `${label} ${remaining(countdown)}` : remaining(countdown), w, h);
  return (pen, w, h) => {
    if (label) write(pen, label, w / 2, 0.32 * h, { font: `500 ${0.06 * h}px ${DISPLAY}`, color: INK, widest: 0.9 * w });
    write(pen, remaining(countdown), w / 2, (label ? 0.56 : 0.5) * h, { font: `700 ${0.24 * h}px ${SANS}`, color: INK });
  };
}

/** In place of a picture that only the screens and the monitors have. */
async function input(text: string, color: string): Promise<Draw> {
  await fontLoaded(wordFont(48), text);
  return (pen, w, h) => {
    fill(pen, w, h, INPUT_GROUND);
    write(pen, text, w / 2, h / 2, { font: wordFont(0.07 * h), color, widest: 0.9 * w });
  };
}

function sourceWord(source: LiveContent['source'], t: Translator): string {
  if (source === 'ndi') return 'NDI';
  return t(source === 'device' ? 'slideCanvas.camera' : 'slideCanvas.cast');
}

function fill(pen: Pen, w: number, h: number, color: string): void {
  pen.fillStyle = color;
  pen.fillRect(0, 0, w, h);
}

/** Centred on that point; a text that is wider than `widest` is squeezed. */
function write(pen: Pen, text: string, x: number, y: number, look: { font: string; color: string; widest?: number }): void {
  pen.font = look.font;
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.fillStyle = look.color;
  pen.fillText(text, x, y, look.widest);
}
