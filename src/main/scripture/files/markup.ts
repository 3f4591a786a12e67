/**
 * Bible files are read by their tags, without a document tree: many are no proper XML, and some are 80 MB long. Every function
 * here goes through its text once, whatever is missing in it.
 */
export interface Tag {
  start: number;
  end: number;
  /** As written, between the name and the end of the tag. */
  attributes: string;
  /** `<note/>` */
  isEmpty: boolean;
}

export interface Element {
  attributes: string;
  content: string;
}

/** Tags that mark words, each with its Strong's number for instance; the text has its own blanks around them. */
const IN_A_LINE = /^(?:<\/?(?:w|gr|transChange|divineName|STYLE)(?=[\s/>])[^>]*>)+$/i;
const BELONGS_TO_A_WORD = /[,.;:!?)’]/;

const NAMED: Readonly<Record<string, string>> = { amp: '&', lt: '<', gt: '>', quot: '"', apos: "'" };

/** The opening tags of the elements of that name. */
export function* tags(text: string, name: RegExp): Generator<Tag> {
  const opening = new RegExp(`<${name.source}(?=[\\s/>])`, `g${name.flags}`);
  for (let found = opening.exec(text); found; found = opening.exec(text)) {
    const last = text.indexOf('>', opening.lastIndex);
    if (last < 0) return;
    const isEmpty = text[last - 1] === '/';
    yield { start: found.index, end: last + 1, attributes: text.slice(opening.lastIndex, isEmpty ? last - 1 : last), isEmpty };
    opening.lastIndex = last + 1;
  }
}

/** The elements of that name, each up to the first tag that closes it. */
export function* elements(text: string, name: RegExp): Generator<Element & { start: number; end: number }> {
  const closing = new RegExp(`</${name.source}\\s*>`, `g${name.flags}`);
  for (const tag of tags(text, name)) {
    const isInsideTheLast = tag.start < closing.lastIndex;
    if (isInsideTheLast) continue;
    if (tag.isEmpty) {
      yield { ...tag, content: '' };
      continue;
    }
    closing.lastIndex = tag.end;
    const close = closing.exec(text);
    if (!close) return;
    yield { ...tag, content: text.slice(tag.end, close.index), end: closing.lastIndex };
  }
}

/** A file that was copied only in part lacks the end of its outermost element. */
export const isWhole = (text: string, root: RegExp): boolean => new RegExp(`</${root.source}\\s*>`, root.flags).test(text);

/** The cleaned content of the first element of that name; empty when there is none. */
export function field(text: string, name: RegExp): string {
  const [first] = elements(text, name);
  return clean(first?.content ?? '');
}

/** The text with an empty tag in place of each element of that name: `clean` knows where that leaves a blank. */
export function without(text: string, name: RegExp): string {
  let rest = '';
  let from = 0;
  for (const { start, end } of elements(text, name)) {
    rest += `${text.slice(from, start)}<>`;
    from = end;
  }
  return rest + text.slice(from);
}

/** Empty when there is none in double quotes. */
export function attribute(attributes: string, name: RegExp): string {
  const [, value = ''] = new RegExp(`\\s${name.source}="([^"]*)"`, name.flags).exec(attributes) ?? [];
  return decode(value).trim();
}

/** A verse as it stands on a slide: without markup, pilcrows and asterisks. What was marked off, as a paragraph or a note is, has a blank. */
export function clean(text: string): string {
  const markupEnd = text.lastIndexOf('>') + 1;
  const words = text.slice(0, markupEnd).replace(/(?:<[^>]*>)+/g, (markup: string, start: number) => {
    const goesOn = IN_A_LINE.test(markup) || BELONGS_TO_A_WORD.test(text.charAt(start + markup.length));
    return goesOn ? '' : ' ';
  });
  return decode(words + text.slice(markupEnd))
    .replace(/[¶*\s]+/g, ' ')
    .trim();
}

/** What is no character, or has a name of its own, stays as it is written. */
export function decode(text: string): string {
  return text.replace(/&(?:#(\d+)|#x([\da-f]+)|(amp|lt|gt|quot|apos));/gi, (written, decimal?: string, hex?: string, name?: string) => {
    if (name) return NAMED[name.toLowerCase()] ?? written;
    const code = decimal ? Number(decimal) : Number.parseInt(hex ?? '', 16);
    const isCharacter = code > 0 && code <= 0x10ffff && !(code >= 0xd800 && code <= 0xdfff);
    return isCharacter ? String.fromCodePoint(code) : written;
  });
}
