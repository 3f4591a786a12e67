import type { Translator } from '../../../i18n/translator.ts';
import { CANVAS } from '../../../shared/outputs/placePicture.ts';
import { frameFor } from '../../../shared/outputs/slideFrame.ts';
import type { LayerContent, LayerId, LiveContent } from '../../../shared/show/layers.ts';
import { drawElements } from '../../drawing/drawElements.ts';
import { drawTransformed } from '../../drawing/drawImage.ts';
import type { WordRooms } from '../../drawing/drawWords.ts';
import { fitInto } from '../../drawing/fitInto.ts';
import { fontLoaded, fontsFor } from '../../drawing/fonts.ts';
import { loadImages } from '../../drawing/loadImages.ts';
import { onSlide } from '../../drawing/onSlide.ts';
import type { Pen } from '../../drawing/Pen.ts';
import { wordFont } from '../../drawing/plainWords.ts';
import { prepareWords } from '../../drawing/prepareWords.ts';
import { image, images, thumbnailFor } from './thumbnailPictures.ts';

/** What stands for a film without a still picture, and for what only plays. */
const FILM_GROUND = '#181628';
const INPUT_GROUND = '#0d0c18';

/** Draws on a canvas of that size, over what is there. */
type Draw = (pen: Pen, w: number, h: number) => void;

/** Answers when the pictures and fonts of a content are there, as far as they can be had. What it answers draws without waiting. */
export async function drawContent(content: LayerContent, layer: LayerId, rooms: WordRooms, t: Translator): Promise<Draw> {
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
    case 'text':
    case 'message':
    case 'clock':
    case 'countdown': {
      const words = await prepareWords(layer, content, rooms);
      // As on a large screen, so that the lines break in the same places.
      return (pen, w) => onSlide(pen, { scale: w / CANVAS.w, offsetX: 0, offsetY: 0 }, () => words.draw(pen, CANVAS));
    }
  }
}

/** Covers the canvas, or fits inside of it and leaves what lies beside. */
function cover(pen: Pen, picture: ImageBitmap, w: number, h: number, fit: 'cover' | 'contain'): void {
  const placed = fitInto(picture, { x: 0, y: 0, w, h }, fit);
  pen.imageSmoothingQuality = 'high';
  pen.drawImage(picture, placed.x, placed.y, placed.w, placed.h);
}

/** "www.example.org" is known as "example.org". */
function hostOf(url: string): string {
  return URL.canParse(url) ? new URL(url).hostname.replace(/^www\./, '') : url;
}

/** In place of a picture that only the screens and the monitors have. */
async function input(text: string, color: string): Promise<Draw> {
  await fontLoaded(wordFont(48), text);
  return (pen, w, h) => {
    fill(pen, w, h, INPUT_GROUND);
    pen.font = wordFont(0.07 * h);
    pen.textAlign = 'center';
    pen.textBaseline = 'middle';
    pen.fillStyle = color;
    pen.fillText(text, w / 2, h / 2, 0.9 * w);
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
