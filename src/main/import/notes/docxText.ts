import { failure, mainT } from '../../../i18n/said.ts';
import { cleanWhole } from '../../../shared/library/cleaning.ts';
import { decodeText } from '../../base/decodeText.ts';
import { readZip } from '../../base/readZip.ts';
import { attr, child, children, numAttr, ownText, parseXml, path, type XmlNode } from '../xml.ts';

const DOCUMENT = 'word/document.xml';
const PARTS = [DOCUMENT, 'word/numbering.xml', 'word/styles.xml'];

/** What may stand between the body and its paragraphs. */
const CONTAINERS: ReadonlySet<string> = new Set(['w:body', 'w:tbl', 'w:tr', 'w:tc', 'w:sdt', 'w:sdtContent']);
/** Deleted and moved away, codes of fields, looks. */
const NOT_SHOWN: ReadonlySet<string> = new Set(['w:del', 'w:delText', 'w:moveFrom', 'w:instrText', 'w:pPr', 'w:rPr']);
const SYMBOLS: ReadonlyMap<string, string> = new Map([
  ['w:tab', '\t'],
  ['w:br', ' '],
  ['w:cr', ' '],
  ['w:noBreakHyphen', '-'],
]);
/** Word has nine levels of lists. */
const DEEPEST_LEVEL = 8;
const ROMAN_UNITS = ['', 'I', 'II', 'III', 'IV', 'V', 'VI', 'VII', 'VIII', 'IX'];

/** What the paragraphs of a document refer to. */
interface Definitions {
  /** By their ids, which Word translates, the names of styles, which it does not. */
  styles: ReadonlyMap<string, string>;
  /** What stands before the items of a list, by its id and level: `3:0`. */
  formats: ReadonlyMap<string, string>;
}

/**
 * A Word document, a line for each paragraph: headings begin with `#`, items of lists with `-` or their number, two blanks deeper at each
 * level. `name` is what messages call the file.
 */
export async function docxText(bytes: Buffer, name = mainT()('notesMain.theDocument')): Promise<string> {
  const files = await readZip(bytes, (file) => PARTS.includes(file)).catch(() => {
    throw failure('notesMain.cannotOpen', { name });
  });
  if (!files.has(DOCUMENT)) throw failure('notesMain.zipNotWord', { name });
  const [document, numbering, styles] = PARTS.map((part) => {
    const file = files.get(part);
    if (!file) return null;
    try {
      return parseXml(decodeText(file));
    } catch {
      throw failure('notesMain.unreadableText', { name });
    }
  });

  const lineOf = lineReader({ styles: styleNames(styles ?? null), formats: listFormats(numbering ?? null) });
  const body = child(document ?? null, 'w:body') ?? document ?? null;
  return [...paragraphsIn(body)].flatMap((paragraph) => lineOf(paragraph) ?? []).join('\n');
}

function* paragraphsIn(node: XmlNode | null): Generator<XmlNode, void> {
  for (const element of children(node)) {
    if (element.name === 'w:p') yield element;
    else if (CONTAINERS.has(element.name)) yield* paragraphsIn(element);
  }
}

/** To be asked for each paragraph in turn, as lists count on through the whole document. Null for one without words. */
function lineReader({ styles, formats }: Definitions): (paragraph: XmlNode) => string | null {
  /** How many items each list has had, for each of its levels. */
  const counts = new Map<string, number[]>();

  function nextNumber(list: string, level: number): number {
    const counted = (counts.get(list) ?? []).slice(0, level + 1);
    const number = (counted[level] ?? 0) + 1;
    counted[level] = number;
    counts.set(list, counted);
    return number;
  }

  return (paragraph) => {
    const text = runText(paragraph).replace(/\s+/g, ' ').trim();
    if (!text) return null;
    const looks = child(paragraph, 'w:pPr');
    const styleId = attr(child(looks, 'w:pStyle'), 'w:val') ?? '';
    const style = (styles.get(styleId) ?? styleId).toLowerCase().replaceAll(' ', '');
    const [, depth] = /^heading(\d)$/.exec(style) ?? [];
    if (style === 'title') return `# ${text}`;
    if (depth) return `${'#'.repeat(Math.min(6, Number(depth) + 1))} ${text}`;

    const list = attr(path(looks, 'w:numPr', 'w:numId'), 'w:val');
    if (list === null || list === '0') return text;
    const level = cleanWhole(numAttr(path(looks, 'w:numPr', 'w:ilvl'), 'w:val'), 0, DEEPEST_LEVEL, 0);
    const format = formats.get(`${list}:${level}`) ?? 'decimal';
    const mark = format === 'bullet' || format === 'none' ? '-' : `${numeral(nextNumber(list, level), format)}.`;
    return `${'  '.repeat(level)}${mark} ${text}`;
  };
}

/** The words of a paragraph as they are seen. */
export function runText(node: XmlNode): string {
  if (node.name === 'w:t') return ownText(node);
  if (NOT_SHOWN.has(node.name)) return '';
  // A text box stands there once for each generation of programs.
  const shown = node.name === 'mc:AlternateContent' ? children(node).slice(0, 1) : children(node);
  const text = shown.map(runText).join('');
  // The paragraphs of a text box are read in the one that holds it.
  return SYMBOLS.get(node.name) ?? (node.name === 'w:p' ? ` ${text} ` : text);
}

function styleNames(styles: XmlNode | null): Definitions['styles'] {
  return new Map(children(styles, 'w:style').map((style) => [attr(style, 'w:styleId') ?? '', attr(child(style, 'w:name'), 'w:val') ?? '']));
}

/** A list takes its formats from an abstract one. */
export function listFormats(numbering: XmlNode | null): Definitions['formats'] {
  const levelsOf = new Map(
    children(numbering, 'w:abstractNum').map((list) => [attr(list, 'w:abstractNumId'), children(list, 'w:lvl')] as const),
  );
  const formats = new Map<string, string>();
  for (const list of children(numbering, 'w:num')) {
    for (const level of levelsOf.get(attr(child(list, 'w:abstractNumId'), 'w:val')) ?? []) {
      const format = attr(child(level, 'w:numFmt'), 'w:val') ?? 'decimal';
      formats.set(`${attr(list, 'w:numId')}:${attr(level, 'w:ilvl') ?? 0}`, format);
    }
  }
  return formats;
}

function numeral(number: number, format: string): string {
  switch (format) {
    case 'upperRoman':
      return 'X'.repeat(number / 10) + ROMAN_UNITS[number % 10];
    case 'upperLetter':
      return letter(number).toUpperCase();
    case 'lowerLetter':
      return letter(number);
    default:
      return String(number);
  }
}

/** After z comes aa, then bb. */
const letter = (number: number): string => String.fromCharCode(97 + ((number - 1) % 26)).repeat(Math.ceil(number / 26));
