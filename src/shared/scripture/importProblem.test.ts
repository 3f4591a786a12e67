import { expect, test } from 'vitest';
import { importProblem } from './importProblem.ts';

test.each([
  ['bad-book:XYZ', 'a.xml: "XYZ" is not a book code (use USFM codes such as GEN, JHN).'],
  ['bad-verse:GEN 1:200', 'a.xml: GEN 1:200 is not a real chapter and verse.'],
  ['json-verse:x', 'a.xml: verse 0 needs a book, chapter, verse and text.'],
  ['anything', 'a.xml is not a Bible file this app can read. It reads Orvella JSON, Zefania XML and OSIS XML.'],
])('a Bible file refused for %s', (problem, message) => {
  expect(importProblem(problem, 'a.xml').message).toBe(message);
});
