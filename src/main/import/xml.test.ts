/*
 * Parses small XML texts and checks what the reading helpers answer. One slide with namespaces, a
 * CDATA section and character entities serves the tests on lookup, text and attributes. The other
 * tests pass texts that must be refused, either with the line where reading stopped or as holding
 * no element.
 */
import { expect, test } from 'vitest';
import { attr, boolAttr, child, children, find, numAttr, ownText, parseXml, path, textContent } from './xml.ts';

const SLIDE = `<?xml version="1.0" encoding="UTF-8" standalone="yes"?>
<!-- a slide -->
<p:sld xmlns:p="urn:p" xmlns:a="urn:a" show="0">
  <p:cSld><p:sp w="12.5" h="auto" on="" hidden="on"><a:t xml:space="preserve"> Holy,&nbsp;<![CDATA[<holy>]]> <a:b>&#x41;&amp;B</a:b> </a:t></p:sp></p:cSld>
  <a:t>later</a:t>
</p:sld>`;

test('elements are found by their names as written, and texts stay as they are', () => {
  const slide = parseXml(SLIDE);
  const shape = path(slide, 'p:cSld', 'p:sp');
  expect([slide.name, children(slide).length, children(slide, 'a:t').length]).toEqual(['p:sld', 2, 1]);
  expect(textContent(find(slide, 'a:t'))).toBe(' Holy,\u00a0<holy> A&B ');
  // The two spaces at the end stood before and after `a:b`, whose own text is left out.
  expect(ownText(child(shape, 'a:t'))).toBe(' Holy,\u00a0<holy>  ');
  expect([path(slide, 'p:cSld', 'p:bg', 'a:t'), find(slide, 't')]).toEqual([null, null]);
  expect([attr(shape, 'w'), attr(shape, 'constructor'), attr(null, 'w')]).toEqual(['12.5', null, null]);
  // `auto` is not a number, and an empty value must not count as 0.
  expect(['w', 'h', 'on', 'x'].map((name) => numAttr(shape, name))).toEqual([12.5, null, null, null]);
  expect([boolAttr(slide, 'show'), boolAttr(shape, 'hidden'), boolAttr(shape, 'x')]).toEqual([false, true, null]);
});

// The last column is the expected line. In the last row `a` and 500,000 times `b` make one element
// more than allowed.
test.each([
  ['a tag that nobody closed', '<song>\n<verse>\n</song>', 3],
  ['an entity of its own', '<!DOCTYPE a [<!ENTITY e SYSTEM "file:///etc/passwd">]>\n<a>&e;</a>', 2],
  ['elements without end inside one another', `\n${'<a>'.repeat(100_000)}`, 2],
  ['more elements than a thread can hold', `<a>\n${'<b/>'.repeat(500_000)}</a>`, 2],
])('a file with %s is refused with the line', (_what, text, line) => {
  expect(() => parseXml(text)).toThrow(expect.objectContaining({ line }));
});

test.each(['', '<?xml version="1.0"?>\n', 'Amazing grace'])('%j holds no element', (text) => {
  expect(() => parseXml(text)).toThrow('The XML part is empty');
});
