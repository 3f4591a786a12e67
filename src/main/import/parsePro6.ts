/*
 * Reads the XML of a presentation into the shape shared with the other ProPresenter reader.
 * Details of the song come from attributes of the root, the words from the slides of its groups,
 * and the arrangements point to groups by id. `list` and `variable` deal with the two layouts, so
 * the rest need not know which one it has. Ids are put in capitals wherever they are read, so that
 * references match whatever their case.
 */
import { failure } from '../../i18n/said.ts';
import { childElements, firstChild, localAttr, localName, parseLyricXml } from './lyricXml.ts';
import type { ProPresenterDoc } from './proPresenterDoc.ts';
import { rtfToText } from './rtfToText.ts';
import { children, textContent, type XmlNode } from './xml.ts';

/** A document of ProPresenter 5 or 6. */
export function parsePro6(text: string, fileName: string): ProPresenterDoc {
  const root = parseLyricXml(text, fileName);
  if (localName(root.name) !== 'RVPresentationDocument') throw failure('importMain.notProPresenter', { name: fileName });
  // The first of the names that isn't blank counts; empty when there is none.
  const about = (...names: string[]) => names.map((name) => localAttr(root, name).trim()).find(Boolean) ?? '';
  return {
    title: about('CCLISongTitle'),
    author: about('CCLIAuthor', 'CCLIArtistCredits', 'author', 'artist'),
    copyright: [about('CCLICopyrightYear'), about('CCLIPublisher')].filter(Boolean).join(' '),
    ccli: about('CCLISongNumber'),
    groups: list(root, 'groups').map((group) => ({
      id: idOf(group),
      name: localAttr(group, 'name'),
      slides: list(group, 'slides').map(slideText),
    })),
    arrangements: list(root, 'arrangements').map((arrangement) => ({
      id: idOf(arrangement),
      name: localAttr(arrangement, 'name'),
      groupIds: list(arrangement, 'groupIDs').map((id) => textContent(id).trim().toUpperCase()),
    })),
    selectedArrangement: about('selectedArrangementID').toUpperCase(),
  };
}

/** One version holds its lists in elements of their name, the other in arrays with the name as an attribute. */
function list(node: XmlNode, name: string): XmlNode[] {
  // The array is tried first, then the element of that name.
  return children(variable(node, 'array', name) ?? firstChild(node, name));
}

const variable = (node: XmlNode, kind: string, name: string): XmlNode | undefined =>
  childElements(node, kind).find((element) => localAttr(element, 'rvXMLIvarName') === name);

const idOf = (node: XmlNode): string => (localAttr(node, 'uuid') || localAttr(node, 'UUID')).toUpperCase();

function slideText(slide: XmlNode): string {
  // Other things on a slide, such as pictures, hold no words and are passed over.
  const elements = list(slide, 'displayElements').filter(({ name }) => localName(name) === 'RVTextElement');
  return elements.map(textElementText).join('\n');
}

function textElementText(element: XmlNode): string {
  const written = variable(element, 'NSString', 'RTFData');
  // The RTF is base64 in both layouts, in an element of its own or in an attribute.
  const rtf = fromBase64(written ? textContent(written) : localAttr(element, 'RTFData'));
  // Latin-1 gives one character for each byte, which is enough to see whether there is anything
  // but white space. If not, the plain text is used, which is read as UTF-8.
  return rtf.toString('latin1').trim()
    ? rtfToText(rtf)
    : fromBase64(textContent(variable(element, 'NSString', 'PlainText') ?? null)).toString();
}

const fromBase64 = (text: string): Buffer => Buffer.from(text, 'base64');
