import { isUtf8 } from 'node:buffer';
import iconv from 'iconv-lite';

/** The code page of a font, by the character set that the font table gives it. */
const CHARSET_CODEPAGES: ReadonlyMap<number, number> = new Map([
  [0, 1252],
  [128, 932],
  [129, 949],
  [134, 936],
  [136, 950],
  [161, 1253],
  [162, 1254],
  [163, 1258],
  [177, 1255],
  [178, 1256],
  [186, 1257],
  [204, 1251],
  [222, 874],
  [238, 1250],
]);
const WESTERN = 1252;
const MAC = 10000;
const UTF8 = 65001;

/** Groups that begin with one of these words hold nothing of the body. */
const SKIPPED_DESTINATIONS: ReadonlySet<string> = new Set(
  (
    'fonttbl colortbl stylesheet info pict object fldinst header footer headerl headerr headerf footerl footerr footerf footnote ' +
    'listtable listoverridetable rsidtbl generator xmlnstbl themedata colorschememapping latentstyles datastore mmathPr ' +
    'pntext pntxta pntxtb pn filetbl revtbl'
  ).split(' '),
);

const SYMBOLS: ReadonlyMap<string, string> = new Map([
  ['par', '\n'],
  ['line', '\n'],
  ['sect', '\n'],
  ['page', '\n'],
  ['row', '\n'],
  ['tab', '\t'],
  ['cell', '\t'],
  ['emdash', '—'],
  ['endash', '–'],
  ['lquote', '‘'],
  ['rquote', '’'],
  ['ldblquote', '“'],
  ['rdblquote', '”'],
  ['bullet', '•'],
  ['emspace', ' '],
  ['enspace', ' '],
  ['qmspace', ' '],
]);

/** Single characters after a backslash. */
const CONTROL_SYMBOLS: ReadonlyMap<string, string> = new Map([
  ['\\', '\\'],
  ['{', '{'],
  ['}', '}'],
  ['~', '\u00a0'],
  ['_', '-'],
  ['\r\n', '\n'],
  ['\n', '\n'],
  ['\r', '\n'],
]);

/** A byte, a word with its number and its blank, a symbol, a brace, letters above 127, or other words. Line ends mean nothing. */
const TOKEN = /\\'([^\\{}]{0,2})|\\([a-z]{1,32})(-?\d{1,10})? ?|\\(\r\n|.)?|([{}])|[\r\n]+|([\x80-\uffff]+)|([^\\{}\r\n\x80-\uffff]+)/gisy;

interface Group {
  skipped: boolean;
  /** How many characters after a Unicode escape are for programs that do not know it. */
  fallbacks: number;
  font: number | null;
  inFontTable: boolean;
}

/** The words of a rich text, without their looks. Of a damaged one, what could be read. */
export function rtfToText(rtf: Uint8Array | string): string {
  const given = typeof rtf === 'string' ? rtf : Buffer.from(rtf.buffer, rtf.byteOffset, rtf.byteLength);
  // Other files hold letters above 127 as bytes of their code page, just as the escaped ones.
  const isText = typeof given === 'string' || isUtf8(given);
  const source = typeof given === 'string' ? given : given.toString(isText ? 'utf8' : 'latin1');

  let read = '';
  /** Bytes of one code page that are not decoded yet, as a letter may take two. */
  let bytes: number[] = [];
  let bytesIn = WESTERN;
  let documentCodePage = WESTERN;
  const fontCodePages = new Map<number, number>();
  let definedFont: number | null = null;
  let toDrop = 0;
  let justOpened = false;
  let group: Group = { skipped: false, fallbacks: 1, font: null, inFontTable: false };
  const outer: Group[] = [];

  function decodeBytes(): void {
    if (bytes.length > 0) read += iconv.decode(Buffer.from(bytes), encodingOf(bytesIn));
    bytes = [];
  }

  /** What is left of a piece of text after those characters that stand in for a Unicode escape. */
  function withoutFallback(piece: string): string {
    const dropped = Math.min(toDrop, piece.length);
    toDrop -= dropped;
    return piece.slice(dropped);
  }

  function add(piece: string): void {
    if (group.skipped || !piece) return;
    // The second byte of a letter may be written as the plain character that it would be alone.
    const isSecondByte = piece >= '@' && piece < '\x7f' && endsInLeadByte(bytes, bytesIn);
    if (isSecondByte) bytes.push(piece.charCodeAt(0));
    decodeBytes();
    read += isSecondByte ? piece.slice(1) : piece;
  }

  function addBytes(added: Iterable<number>): void {
    if (group.skipped) return;
    const codePage = fontCodePages.get(group.font ?? -1) ?? documentCodePage;
    if (codePage !== bytesIn) decodeBytes();
    bytesIn = codePage;
    bytes.push(...added);
  }

  function follow(word: string, number: number | null, isFirst: boolean): void {
    if (word === 'fonttbl') group.inFontTable = true;
    if (isFirst && SKIPPED_DESTINATIONS.has(word)) group.skipped = true;
    if (group.inFontTable) {
      if (word === 'f') definedFont = number;
      const codePage = word === 'fcharset' ? CHARSET_CODEPAGES.get(number ?? -1) : undefined;
      if (codePage && definedFont !== null) fontCodePages.set(definedFont, codePage);
    } else if (word === 'mac') {
      documentCodePage = MAC;
    } else if (word === 'ansicpg' && number !== null) {
      documentCodePage = number;
    } else if (word === 'f' && number !== null) {
      group.font = number;
    } else if (word === 'uc' && number !== null) {
      group.fallbacks = Math.max(0, number);
    } else if (word === 'u' && number !== null) {
      add(String.fromCharCode(number));
      toDrop = group.fallbacks;
    } else if (toDrop > 0) {
      toDrop--;
    } else {
      add(SYMBOLS.get(word) ?? '');
    }
  }

  TOKEN.lastIndex = 0;
  for (let token = TOKEN.exec(source); token; token = TOKEN.exec(source)) {
    const [whole, byte, word, number, symbol, brace, high, text] = token;
    if (/^[\r\n]/.test(whole)) continue;
    const isFirst = justOpened;
    justOpened = brace === '{';
    if (brace) {
      toDrop = 0;
      if (brace === '}') decodeBytes();
      if (brace === '{') outer.push(group);
      group = brace === '{' ? { ...group } : (outer.pop() ?? group);
    } else if (word === 'bin') {
      TOKEN.lastIndex += Math.max(0, Number(number ?? 0));
    } else if (word) {
      follow(word, number === undefined ? null : Number(number), isFirst);
    } else if (symbol === '*') {
      if (isFirst) group.skipped = true;
    } else if (toDrop > 0 && (symbol || byte !== undefined)) {
      toDrop--;
    } else if (byte !== undefined) {
      if (/^[0-9a-f]{2}$/i.test(byte)) addBytes([Number.parseInt(byte, 16)]);
    } else if (high && !isText) {
      addBytes(Buffer.from(withoutFallback(high), 'latin1'));
    } else {
      add(symbol ? (CONTROL_SYMBOLS.get(symbol) ?? '') : withoutFallback(high ?? text ?? ''));
    }
  }
  decodeBytes();
  return read;
}

function encodingOf(codePage: number): string {
  if (codePage === UTF8) return 'utf8';
  return iconv.encodingExists(String(codePage)) ? String(codePage) : `windows-${WESTERN}`;
}

/** Whether the last byte is the first half of a letter of Japanese, Chinese or Korean. */
function endsInLeadByte(bytes: readonly number[], codePage: number): boolean {
  if (![932, 936, 949, 950].includes(codePage)) return false;
  let isLead = false;
  for (const byte of bytes) isLead = !isLead && byte > 0x80 && !(codePage === 932 && byte >= 0xa0 && byte < 0xe0);
  return isLead;
}
