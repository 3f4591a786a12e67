import { failure } from '../../i18n/said.ts';
import { cleanChoice, cleanLines, cleanText, partOf } from '../library/cleaning.ts';
import { cleanLowerThirdStyle } from '../library/lowerThirds.ts';
import { normaliseOutputTransforms, normaliseTransform } from '../outputs/pictureTransforms.ts';
import type { LayerContent, LiveContent, VideoContent, VideoTransport } from './layers.ts';

/** What can be shown at this moment. */
export interface LayerSources {
  /** Pages can read that media address. */
  isRegistered(mediaUrl: string): boolean;
  hasLiveInput(source: LiveContent['source'], id: string): boolean;
}

const MAX_TEXT = 4000;
const MAX_NAME = 300;
/** A day. */
const LATEST_S = 86_400;

/** What the operator puts on a layer by hand; all else comes out of items. */
export function cleanLayerContent(value: unknown, sources: LayerSources): LayerContent {
  const given = partOf(value);
  const { kind } = given;
  switch (kind) {
    case 'color':
      if (typeof given.color !== 'string' || !/^#[\da-f]{6}$/i.test(given.color)) throw new Error('Colour must be #rrggbb');
      return { kind, color: given.color };
    case 'text': {
      const text = cleanLines(given.text, MAX_TEXT);
      if (!text.trim()) throw failure('errors.textEmpty');
      return { kind, text, ...(given.style !== undefined && { style: cleanLowerThirdStyle(given.style) }) };
    }
    case 'image':
    case 'video': {
      const { mediaUrl } = given;
      if (typeof mediaUrl !== 'string' || !sources.isRegistered(mediaUrl)) throw new Error('Unknown media file');
      const file: Pick<VideoContent, 'mediaUrl' | 'name' | 'fit'> = {
        mediaUrl,
        name: cleanText(given.name, MAX_NAME),
        fit: cleanChoice(given.fit, ['contain'], 'cover'),
      };
      if (kind === 'video') return { kind, ...file, loop: given.loop !== false };
      const transform = normaliseTransform(given.transform);
      const perOutput = normaliseOutputTransforms(given.perOutput);
      return { kind, ...file, ...(transform && { transform }), ...(Object.keys(perOutput).length > 0 && { perOutput }) };
    }
    case 'live': {
      const source = cleanChoice(given.source, ['cast', 'device'], 'ndi');
      const { id } = given;
      if (typeof id !== 'string' || !sources.hasLiveInput(source, id)) throw failure('errors.liveInputGone');
      return { kind, source, id, name: cleanText(given.name, 120), fit: cleanChoice(given.fit, ['cover'], 'contain') };
    }
    default:
      throw new Error('Unknown layer content');
  }
}

export function cleanVideoControl(value: unknown): Pick<VideoTransport, 'paused' | 'at'> {
  const { paused, at } = partOf(value);
  if (typeof at !== 'number' || !(at >= 0 && at <= LATEST_S)) throw new Error('Video position is not valid');
  return { paused: paused === true, at };
}
