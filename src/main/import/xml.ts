import { decodeHTMLStrict } from 'entities/decode';
import { SaxesParser } from 'saxes';
import { reasonOf } from '../base/reasonOf.ts';

/** Far beyond any song, slide or page of notes, and no more than a thread can hold. */
const MOST_ELEMENTS = 500_000;
const DEEPEST = 250;

/** An element of a file that another program wrote. */
export interface XmlNode {
  /** As written, with its prefix: `p:sp`. */
  name: string;
  /** By their names as written. */
  attrs: Readonly<Record<string, string>>;
  /** Texts, exactly as written, and elements in their order. Comments are left out. */
  content: (XmlNode | string)[];
}

/** The text is not well formed, or too large to be read. */
export class XmlError extends Error {
  readonly line: number;

  constructor(reason: string, line: number) {
    super(reason);
    this.line = line;
  }
}

/**
 * The outermost element. Characters may have their names from web pages (`&nbsp;`); what a file declares itself is not followed,
 * so that a small file can neither grow nor reach for others. Fails with an `XmlError`, or with a plain one when no element is there.
 */
export function parseXml(text: string): XmlNode {
  if (!/<[^?!]/.test(text)) throw new Error('The XML part is empty');
  const parser = new SaxesParser<{ position: false; xmlns: false }>({ position: false, xmlns: false });
  parser.ENTITIES = new Proxy({}, { get: (_none, name) => characterNamed(String(name)) });
  const document: XmlNode = { name: '', attrs: {}, content: [] };
  const open = [document];
  let elements = 0;
  const add = (piece: XmlNode | string) => open.at(-1)?.content.push(piece);

  parser.on('text', add);
  parser.on('cdata', add);
  parser.on('opentag', ({ name, attributes }) => {
    if (++elements > MOST_ELEMENTS) parser.fail('too many elements.');
    if (open.length > DEEPEST) parser.fail('too many elements inside one another.');
    const node: XmlNode = { name, attrs: attributes, content: [] };
    add(node);
    open.push(node);
  });
  parser.on('closetag', () => open.pop());

  try {
    parser.write(text).close();
  } catch (error) {
    throw new XmlError(reasonOf(error), parser.line);
  }
  const [root] = children(document);
  if (!root) throw new Error('The XML part is empty');
  return root;
}

function characterNamed(name: string): string | undefined {
  const written = `&${name};`;
  const character = decodeHTMLStrict(written);
  return character === written ? undefined : character;
}

/** The elements directly inside; with a name, those of exactly that name. */
export function children(node: XmlNode | null, name?: string): XmlNode[] {
  const elements = (node?.content ?? []).filter((piece) => typeof piece !== 'string');
  return name === undefined ? elements : elements.filter((element) => element.name === name);
}

export const child = (node: XmlNode | null, name: string): XmlNode | null => children(node, name)[0] ?? null;

/** `path(slide, 'p:cSld', 'p:bg')`: the first of that name inside the first of that name. */
export const path = (node: XmlNode | null, ...names: string[]): XmlNode | null => names.reduce(child, node);

/** The first of that name at any depth, in the order of the file. */
export function find(node: XmlNode | null, name: string): XmlNode | null {
  for (const element of children(node)) {
    const found = element.name === name ? element : find(element, name);
    if (found) return found;
  }
  return null;
}

/** Without the texts of the elements inside. */
export const ownText = (node: XmlNode | null): string => (node?.content ?? []).filter((piece) => typeof piece === 'string').join('');

/** With the texts of all elements inside. */
export const textContent = (node: XmlNode | null): string =>
  (node?.content ?? []).map((piece) => (typeof piece === 'string' ? piece : textContent(piece))).join('');

export const attr = (node: XmlNode | null, name: string): string | null => node?.attrs[name] ?? null;

export function numAttr(node: XmlNode | null, name: string): number | null {
  const written = attr(node, name);
  return written?.trim() && Number.isFinite(Number(written)) ? Number(written) : null;
}

export function boolAttr(node: XmlNode | null, name: string): boolean | null {
  const written = attr(node, name);
  return written === null ? null : ['1', 'true', 'on'].includes(written);
}
