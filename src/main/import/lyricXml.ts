import { failure } from '../../i18n/said.ts';
import { children, parseXml, XmlError, type XmlNode } from './xml.ts';

/** Songs are read by names without their prefix, which each program chooses for itself. */
export const localName = (name: string): string => name.slice(name.indexOf(':') + 1);

/** The outermost element of a song's file. */
export function parseLyricXml(text: string, fileName: string): XmlNode {
  const what = `"${fileName}"`;
  try {
    return parseXml(text);
  } catch (error) {
    if (!(error instanceof XmlError)) throw failure('importMain.noXml', { what });
    throw failure('importMain.badXml', { what, line: error.line, reason: error.message.replace(/\.$/, '') });
  }
}

export const childElements = (node: XmlNode | null, name: string): XmlNode[] =>
  children(node).filter((element) => localName(element.name) === name);

export const firstChild = (node: XmlNode | null, name: string): XmlNode | null => childElements(node, name)[0] ?? null;

/** Empty when it is not there. */
export function localAttr(node: XmlNode, name: string): string {
  const [, value = ''] = Object.entries(node.attrs).find(([written]) => localName(written) === name) ?? [];
  return value;
}
