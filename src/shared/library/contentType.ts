import { mediaKind } from './mediaKinds.ts';

/** Endings that do not name their format as the web does. */
const FORMATS = new Map([
  ['jpg', 'jpeg'],
  ['mov', 'quicktime'],
  ['m4v', 'mp4'],
  ['mkv', 'x-matroska'],
  ['mp3', 'mpeg'],
  ['m4a', 'mp4'],
]);

/** What a file is served and uploaded as. */
export function contentType(fileName: string): string {
  const kind = mediaKind(fileName);
  const ending = fileName.slice(fileName.lastIndexOf('.') + 1).toLowerCase();
  return kind ? `${kind}/${FORMATS.get(ending) ?? ending}` : 'application/octet-stream';
}
