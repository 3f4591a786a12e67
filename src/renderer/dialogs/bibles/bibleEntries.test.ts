/*
 * Checks the order, the search words and the early refresh of the catalogue list on small made-up
 * entries. The helper fills in whatever a test does not care about, so each test names only the
 * fields that decide its result.
 */
import { expect, test } from 'vitest';
import { words } from '../../../shared/library/words.ts';
import type { CatalogueEntry } from '../../../shared/scripture/bibles.ts';
import { byLanguage, inListOrder, withTextsHere } from './bibleEntries.ts';

/**
 * The changes are spread last and so win over the defaults. The id doubles as the abbreviation,
 * which lets a test read the sorted order from ids alone.
 */
const entry = (
  id: string,
  status: CatalogueEntry['status'],
  languageName: string,
  changes: Partial<CatalogueEntry> = {},
): CatalogueEntry => ({
  ...{ id, abbreviation: id, name: `The ${id} Bible`, language: 'und', languageName, license: '', status, source: 'ebible' },
  ...{ edition: null, coverage: null, termsUrl: null, removable: false, ...changes },
});

test('favourites come first whatever can be done with them, then what can be read; each by language and abbreviation', () => {
  const entries = [
    entry('NIV', 'licence', 'English'),
    entry('ZB', 'available', 'English'),
    entry('AB', 'available', 'Yoruba'),
    entry('XB', 'available', 'English'),
    entry('TRIAL', 'online', 'English'),
    entry('RV', 'installed', 'Spanish'),
    entry('KJV', 'installed', 'English'),
    entry('ESV', 'licence', 'English'),
  ];
  // ESV and RV share the first place and keep their order by language, English before Spanish. The
  // favourite 'gone' has no entry and adds no line.
  const order = inListOrder(byLanguage(entries, 'en'), new Set(['RV', 'ESV', 'gone']));
  expect(order.map(({ entry: { id } }) => id)).toEqual(['ESV', 'RV', 'KJV', 'TRIAL', 'XB', 'ZB', 'AB', 'NIV']);
});

// The locale is French, so 'espagnol' can only come from the language's name in that locale.
test.each(['espanol', 'Español', 'spanish', 'espagnol', 'rv19', 'valera', 'spa'])('a Bible is found by "%s"', (typed) => {
  const spanish = entry('RV1909', 'installed', 'Spanish (español)', { name: 'Reina-Valera', language: 'spa' });
  expect(byLanguage([spanish], 'fr')[0]?.words).toContain(words(typed));
});

test('what was installed or removed shows before the new list has come', () => {
  const old = [
    entry('KJV', 'installed', 'English'),
    entry('eb:new', 'available', 'English'),
    entry('im:gone', 'installed', 'English', { removable: true }),
    entry('api:far', 'online', 'Spanish'),
  ];
  // KJV was not 'available', so it keeps its removable flag as it was.
  const now = withTextsHere(old, [{ id: 'KJV' }, { id: 'eb:new' }]);
  expect(now.map(({ id, status, removable }) => [id, status, removable])).toEqual([
    ['KJV', 'installed', false],
    ['eb:new', 'installed', true],
    ['api:far', 'online', false],
  ]);
});
