import { decodeText } from '../base/decodeText.ts';
import { extensionOf } from './fileNames.ts';

export type LyricFormat = 'text' | 'chordpro' | 'openlyrics' | 'ewsx' | 'propresenter';

const CHORDPRO_EXTENSIONS = ['cho', 'chordpro', 'chopro', 'crd', 'chord'];
const TEXT_EXTENSIONS = ['txt', 'text', ''];
/** What the dialog offers. */
export const LYRIC_EXTENSIONS = ['xml', 'cho', 'chopro', 'chordpro', 'crd', 'pro', 'pro6', 'ewsx', 'txt'];

/** A line begins with a directive that only songs have. */
const CHORDPRO_LINE = /^[ \t]*\{[ \t]*(?:title|t|subtitle|st|start_of_chorus|soc|start_of_verse|sov|comment|c|artist|ccli)[:}\s]/im;

/** Null for a file that is no song, or one in a format that cannot be read. */
export function detectFormat(name: string, bytes: Buffer): LyricFormat | null {
  const extension = extensionOf(name);
  if (extension === 'ewsx') return isZip(bytes) ? 'ewsx' : null;
  if (extension === 'pro5' || extension === 'pro6') return 'propresenter';
  // Songs with chords have this ending too.
  if (extension === 'pro') return !isProPresenterXml(bytes) && looksLikeChordPro(bytes) ? 'chordpro' : 'propresenter';
  if (isZip(bytes)) return ['', 'zip'].includes(extension) ? 'ewsx' : null;
  if (looksBinary(bytes)) return null;
  const text = decodeText(bytes);
  if (/^\s*</.test(text)) return sniffXml(text);
  if (CHORDPRO_EXTENSIONS.includes(extension) || CHORDPRO_LINE.test(text)) return 'chordpro';
  return TEXT_EXTENSIONS.includes(extension) ? 'text' : null;
}

/** How files of old Office programs begin, and documents with a password. */
const COMPOUND_FILE = Buffer.from('d0cf11e0a1b11ae1', 'hex');

export const isCompoundFile = (bytes: Buffer): boolean => bytes.subarray(0, COMPOUND_FILE.length).equals(COMPOUND_FILE);

export const isZip = (bytes: Buffer): boolean => bytes.toString('latin1', 0, 4) === 'PK\x03\x04';

/** Version 7 writes another format under the same ending. */
export const isProPresenterXml = (bytes: Buffer): boolean =>
  /^\s*<(?:\?xml|RVPresentationDocument)/.test(decodeText(bytes.subarray(0, 512)));

const looksLikeChordPro = (bytes: Buffer): boolean => !looksBinary(bytes) && CHORDPRO_LINE.test(decodeText(bytes));

/** Web pages and other XML are no songs. */
function sniffXml(text: string): LyricFormat | null {
  const head = text.slice(0, 4096);
  if (/<RVPresentationDocument[\s>]/.test(head)) return 'propresenter';
  const isSong = /<(?:[\w.-]+:)?song[\s>]/.test(head) && /openlyrics|<lyrics|<properties/i.test(text.slice(0, 65_536));
  return isSong ? 'openlyrics' : null;
}

/** More than one character in twenty at its beginning is none that texts have. Decoded, as every other byte of a UTF-16 text is 0. */
function looksBinary(bytes: Buffer): boolean {
  const sample = [...decodeText(bytes.subarray(0, 4096))];
  const strange = sample.filter((letter) => letter < ' ' && !'\t\n\r'.includes(letter));
  return strange.length > sample.length * 0.05;
}
