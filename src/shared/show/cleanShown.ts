import { cleanList, cleanNumber, cleanText, isRecord, partOf } from '../library/cleaning.ts';
import { cleanFieldStyle } from '../library/cleanTextStyle.ts';
import { cleanTransition } from '../library/cleanTheme.ts';
import { cleanMediaSettings, playSettings } from '../library/media.ts';
import { readMediaUrl } from '../library/mediaUrl.ts';
import { cleanAnimation, cleanBox, cleanElement, MOST_ELEMENTS } from '../library/slideDocs.ts';
import { cleanGradient } from '../library/templateLayouts.ts';
import { DEFAULT_THEME_DEF } from '../library/themes.ts';
import { cleanLink } from '../library/webAddress.ts';
import { cleanLayerContent, type LayerSources } from './cleanLayerContent.ts';
import type { DrawnElement, DrawnSlide } from './drawnSlides.ts';
import type { LayerContent } from './layers.ts';
import { cleanMessage } from './messages.ts';

const LONGEST_HOLD_MS = 3_600_000;

const isMediaFile = (address: string): boolean => ['lib', 'file'].includes(readMediaUrl(address)?.place ?? '');

/** Whether a file or an input is within reach shows when it is opened: the layer is empty until then. */
const ANYTHING: LayerSources = { isRegistered: isMediaFile, hasLiveInput: () => true };

/** What a layer of another computer shows, which may run another version. Null for what this one cannot show. */
export function cleanShown(value: unknown): LayerContent | null {
  try {
    return cleanContent(value);
  } catch {
    // For the operator's own contents the reason matters; here the layer stays empty.
    return null;
  }
}

function cleanContent(value: unknown): LayerContent | null {
  const given = partOf(value);
  const { kind, endsAt, pausedLeft } = given;
  switch (kind) {
    case 'slide':
      return isRecord(given.slide) ? { kind, slide: cleanSlide(given.slide) } : null;
    case 'countdown':
      if (typeof endsAt !== 'number') return null;
      return {
        kind,
        endsAt,
        label: cleanText(given.label, 200),
        fullscreen: given.fullscreen === true,
        ...(typeof pausedLeft === 'number' && { pausedLeft }),
      };
    case 'clock':
      return { kind, format: given.format === '12h' ? '12h' : '24h' };
    case 'message':
      return cleanMessage(given.text, given.style, given.targets);
    case 'web': {
      const url = cleanLink(given.url);
      return url === null ? null : { kind, url };
    }
    default: {
      const content = cleanLayerContent(given, ANYTHING);
      const plays = content.kind === 'video' && isRecord(given.play);
      return plays ? { ...content, play: playSettings(cleanMediaSettings(given.play)) } : content;
    }
  }
}

function cleanSlide({ elements, transition, overlay }: Readonly<Record<string, unknown>>): DrawnSlide {
  return {
    elements: cleanList(elements, MOST_ELEMENTS, cleanDrawn),
    transition: cleanTransition(transition),
    ...(isRecord(overlay) && {
      overlay: {
        id: cleanText(overlay.id, 64),
        box: cleanBox(overlay.box),
        entrance: cleanAnimation(overlay.entrance),
        exit: cleanAnimation(overlay.exit),
        holdMs: overlay.holdMs === null ? null : cleanNumber(overlay.holdMs, 0, LONGEST_HOLD_MS, LONGEST_HOLD_MS),
      },
    }),
  };
}

/** As an element of a designed slide, with what a template adds to it. */
function cleanDrawn(value: unknown): DrawnElement | null {
  const given = partOf(value);
  const element = cleanElement({ ...given, mediaId: given.mediaUrl }, () => '');
  switch (element?.type) {
    case 'image': {
      const { mediaId: mediaUrl, ...picture } = element;
      return isMediaFile(mediaUrl) ? { ...picture, mediaUrl } : null;
    }
    case 'shape': {
      const gradient = cleanGradient(given.gradient);
      return { ...element, ...(gradient && { gradient }), ...('opacity' in given && { opacity: cleanNumber(given.opacity, 0, 1, 1) }) };
    }
    case 'text':
      return 'weight' in partOf(given.style) ? { ...element, style: cleanFieldStyle(given.style, DEFAULT_THEME_DEF.text) } : element;
    default:
      return null;
  }
}
