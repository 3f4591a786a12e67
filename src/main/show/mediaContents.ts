import { type MediaItem, type MediaSettings, playSettings } from '../../shared/library/media.ts';
import type { Background } from '../../shared/library/themes.ts';
import type { PictureTransform } from '../../shared/outputs/pictureTransforms.ts';
import type { ImageContent, LayerContent, VideoContent } from '../../shared/show/layers.ts';
import type { MediaRepo } from '../library/media/MediaRepo.ts';

/** Null unless the file can be shown at this moment. */
export type PresentFiles = (id: string | null | undefined) => MediaItem | null;

/** For one item: each file is looked up once, on however many slides it stands. */
export function presentFiles(media: MediaRepo): PresentFiles {
  const found = new Map<string, MediaItem | null>();
  return (id) => {
    if (!id) return null;
    const known = found.get(id);
    if (known !== undefined) return known;
    const file = media.get(id);
    const present = file?.missing || file?.unshowable ? null : file;
    found.set(id, present);
    return present;
  };
}

export const imageContent = (
  { url, fileName }: MediaItem,
  fit: ImageContent['fit'],
  transform: PictureTransform | null = null,
): ImageContent => ({ kind: 'image', mediaUrl: url, name: fileName, fit, ...(transform && { transform }) });

/** Plays with the settings of the file, except for what happens at its end. */
export const videoContent = (
  { url, fileName, settings }: MediaItem,
  fit: VideoContent['fit'],
  playMode: MediaSettings['playMode'],
): VideoContent => ({
  kind: 'video',
  mediaUrl: url,
  name: fileName,
  fit,
  loop: playMode === 'loop',
  play: { ...playSettings(settings), playMode },
});

/** Null where its file is gone: the layer is then empty. */
export function backgroundContent(background: Background, files: PresentFiles): LayerContent | null {
  // Nothing lies behind the background, so it cannot be seen through.
  if (background.kind === 'color') return { kind: 'color', color: background.color.slice(0, 7) };
  const file = files(background.mediaId);
  if (!file) return null;
  if (background.kind === 'video') return videoContent(file, 'cover', background.loop ? 'loop' : 'stop');
  return imageContent(file, background.fit, background.transform);
}
