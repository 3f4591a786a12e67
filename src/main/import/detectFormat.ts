import { decodeText } from '../base/decodeText.ts';
import { extensionOf } from './fileNames.ts';

export type LyricFormat = 'text' | 'chordpro';

const CHORDPRO_EXTENSIONS = ['cho', 'chordpro', 'chopro', 'crd', 'chord'];
const TEXT_EXTENSIONS = ['txt', 'text', ''];
/** What the dialog offers. Others share the ending `pro`, so it is looked into. */
export const LYRIC_EXTENSIONS = ['cho', 'chopro', 'chordpro', 'crd', 'pro', 'txt'];
/** Files of other programs, whatever they hold. */
const FOREIGN_EXTENSIONS = ['ewsx', 'pro5', 'pro6'];

/** A line begins with a directive that only songs have. */
const CHORDPRO_LINE = /^[ \t]*\{[ \t]*(?:title|t|subtitle|st|start_of_chorus|soc|start_of_verse|sov|comment|c|artist|ccli)[:}\s]/im;

/** Null for a file that is no song, or one in a format that cannot be read. */
export function detectFormat(name: string, bytes: Buffer): LyricFormat | null {
  const extension = extensionOf(name);
  if (FOREIGN_EXTENSIONS.includes(extension) || looksBinary(bytes)) return null;
  const text = decodeText(bytes);
  // XML or a web page.
  if (/^\s*</.test(text)) return null;
  if (CHORDPRO_EXTENSIONS.includes(extension) || CHORDPRO_LINE.test(text)) return 'chordpro';
  return TEXT_EXTENSIONS.includes(extension) ? 'text' : null;
}

/** More than one character in twenty at its beginning is none that texts have. Decoded, as every other byte of a UTF-16 text is 0. */
function looksBinary(bytes: Buffer): boolean {
  const sample = [...decodeText(bytes.subarray(0, 4096))];
  const strange = sample.filter((letter) => letter < ' ' && !'\t\n\r'.includes(letter));
  return strange.length > sample.length * 0.05;
}
