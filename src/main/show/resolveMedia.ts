/*
 * Turns one library file into a single slide, or into a sound with a slide that has no layers. The
 * file's settings and the item's overrides are merged first, and everything after that reads the
 * merged ones.
 */
import { failure, mainT } from '../../i18n/said.ts';
import { cleanMediaSettings, type MediaItem, type MediaSettings } from '../../shared/library/media.ts';
import type { ImageContent } from '../../shared/show/layers.ts';
import { imageContent, videoContent } from './mediaContents.ts';
import { PLAIN_SLIDE, type Shown } from './shown.ts';

/** `overrides` are what the item sets otherwise than its file. */
export function resolveMedia(item: MediaItem, overrides: Partial<MediaSettings>): Shown {
  const { id, fileName, url, kind, missing, unshowable } = item;
  // Fails here rather than giving an empty slide, so callers must expect a throw.
  if (missing) throw failure('describe.fileMissingNamed', { name: fileName });
  if (unshowable) throw failure('describe.unshowableNamed', { name: fileName });
  // Overrides come last and win; cleaning follows the merge, so it covers both.
  const settings = cleanMediaSettings({ ...item.settings, ...overrides });
  const file = { ...item, settings };
  const slide = { ...PLAIN_SLIDE, key: id, label: fileName, text: fileName };
  const shown = { title: fileName, subtitle: mainT()(`describe.${kind}`), mediaKind: kind };
  // A sound changes nothing on the screens.
  if (kind === 'audio') {
    return { ...shown, slides: [{ ...slide, layers: {} }], audio: { url, title: fileName, settings, source: `media:${id}` } };
  }
  const media = kind === 'image' ? placedImage(file) : videoContent(file, settings.fit, settings.playMode);
  // The null takes the words off the slide layer, so they don't stay over the new picture or film.
  return { ...shown, slides: [{ ...slide, layers: { media, slide: null } }] };
}

function placedImage(file: MediaItem): ImageContent {
  const { fit, transform, outputTransforms } = file.settings;
  const image = imageContent(file, fit, transform);
  // `perOutput` is left out when no output has a transform of its own.
  return Object.keys(outputTransforms).length > 0 ? { ...image, perOutput: outputTransforms } : image;
}
