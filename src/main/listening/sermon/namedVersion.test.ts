/*
 * Checks which version a spoken sentence names, and which installed translation then stands for
 * it.
 */
import { expect, test } from 'vitest';
import { namedVersion, translationFor } from './namedVersion.ts';

test.each([
  ['turn to John 3:16 in the NIV', 'NIV'],
  ['the N.I.V. says', 'NIV'],
  ['in the n k j v please', 'NKJV'],
  ['the new king james', 'NKJV'],
  ['not the NIV but the King  James', 'KJV'],
  ['the activity of nivea', undefined],
  ['a web of lies, a net of fish', undefined],
  ['read it in Yoruba', 'YOR'],
])('"%s" names %s', (text, abbreviation) => {
  expect(namedVersion(text)?.abbreviation).toBe(abbreviation);
});

test('a version is found among the Bibles of this computer, also by another edition or its name', () => {
  const translation = (id: string, abbreviation: string, name = abbreviation) => ({ id, abbreviation, name });
  // The order matters: NIVUK comes first but is passed over, because only digits may follow the
  // wanted abbreviation. BoL can be found only through its name, and nothing here fits the KJV.
  const here = [
    translation('a', 'NIVUK'),
    translation('b', 'NIV2011'),
    translation('c', 'engESV'),
    translation('d', 'BoL', 'The Message, 2002'),
  ];
  const find = (abbreviation: string, name = abbreviation) => translationFor({ abbreviation, name }, here)?.id;
  expect([find('NIV'), find('ESV'), find('MSG', 'The Message'), find('KJV', 'King James Version')]).toEqual(['b', 'c', 'd', undefined]);
});
