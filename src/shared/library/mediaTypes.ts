export const MEDIA_KINDS = ['image', 'video', 'audio'] as const;
export type MediaKind = (typeof MEDIA_KINDS)[number];

/** The files that the library takes, by the ending of their names. */
const CONTENT_TYPES = new Map([
  ['png', 'image/png'],
  ['jpg', 'image/jpeg'],
  ['jpeg', 'image/jpeg'],
  ['webp', 'image/webp'],
  ['gif', 'image/gif'],
  ['bmp', 'image/bmp'],
  ['avif', 'image/avif'],
  ['mp4', 'video/mp4'],
  ['webm', 'video/webm'],
  ['mov', 'video/quicktime'],
  ['m4v', 'video/mp4'],
  ['mkv', 'video/x-matroska'],
  ['mp3', 'audio/mpeg'],
  ['wav', 'audio/wav'],
  ['m4a', 'audio/mp4'],
  ['aac', 'audio/aac'],
  ['ogg', 'audio/ogg'],
  ['flac', 'audio/flac'],
]);

/** Null for a file that the library does not take. */
export function mediaKind(name: string): MediaKind | null {
  const type = contentType(name);
  return MEDIA_KINDS.find((kind) => type.startsWith(`${kind}/`)) ?? null;
}

export const contentType = (name: string): string =>
  CONTENT_TYPES.get(name.slice(name.lastIndexOf('.') + 1).toLowerCase()) ?? 'application/octet-stream';

const ofKind = (kind: MediaKind) => [...CONTENT_TYPES.keys()].filter((ending) => mediaKind(ending) === kind);

/** For the filters of file dialogs. */
export const MEDIA_EXTENSIONS: Readonly<Record<MediaKind, readonly string[]>> = {
  image: ofKind('image'),
  video: ofKind('video'),
  audio: ofKind('audio'),
};
