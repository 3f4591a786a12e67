import { children, type XmlNode } from '../xml.ts';

const FILLS: ReadonlySet<string> = new Set(['a:noFill', 'a:solidFill', 'a:gradFill', 'a:blipFill', 'a:pattFill', 'a:grpFill']);

/** How an area is filled; null when that is left to what it inherits. */
export const firstFill = (properties: XmlNode | null): XmlNode | null => children(properties).find(({ name }) => FILLS.has(name)) ?? null;
