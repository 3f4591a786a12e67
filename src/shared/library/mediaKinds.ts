/** File endings, as the dialogs that choose a file want them too. */
export const MEDIA_EXTENSIONS = {
  image: ['png', 'jpg', 'jpeg', 'webp', 'gif', 'bmp', 'avif'],
  video: ['mp4', 'webm', 'mov', 'm4v', 'mkv'],
  audio: ['mp3', 'wav', 'm4a', 'aac', 'ogg', 'flac'],
} as const;
export type MediaKind = keyof typeof MEDIA_EXTENSIONS;

const MEDIA_KINDS: readonly MediaKind[] = ['image', 'video', 'audio'];

/** By the ending of the file's name; null for what is no media. */
export function mediaKind(name: string): MediaKind | null {
  const ending = name.slice(name.lastIndexOf('.') + 1).toLowerCase();
  return MEDIA_KINDS.find((kind) => MEDIA_EXTENSIONS[kind].some((extension) => extension === ending)) ?? null;
}
