/*
 * Checks what the palette lists for typed text, without a real search behind it. Commands are
 * tested directly; references go through `foundFor`, which builds an answer from the real parser,
 * and then through `entries`.
 */
import { expect, test } from 'vitest';
import { appTranslator } from '../../../i18n/appTranslator.ts';
import type { SearchResults } from '../../../shared/library/searchResults.ts';
import { formatReference, parseReference } from '../../../shared/scripture/references.ts';
import { commands } from './commands.ts';
import { entries } from './entries.ts';

const t = appTranslator('en');

// 'ba' is below the shortest query and finds nothing; ' DARK' shows that outer spaces and capitals
// do not count.
test.each([
  ['ba', []],
  ['backup tonight', ['Backups…', 'Back up the library now']],
  ['restore', ['Backups…', 'Reset workspace layout']],
  [' DARK', ['Theme: dark, light or as Windows']],
])('"%s" finds the commands %j', (query, titles) => {
  expect(commands(t, query).map(({ title }) => title)).toEqual(titles);
});

test('an English word finds a command in every language', () => {
  const french = appTranslator('fr');
  expect(commands(french, 'scriptures').map(({ title }) => title)).toEqual([french('palette.scriptures')]);
});

/** As the search answers, with the first verses only. */
function foundFor(query: string): SearchResults {
  const passages = parseReference(query) ?? [];
  // One hit for each passage, at its first verse: 'jn 3:35-4:2' gives a single hit with the text
  // '3:35', yet the row must cover the range.
  const hits = passages.map(({ start }) => ({
    ref: start,
    reference: formatReference({ start, end: start }),
    text: `${start.chapter}:${start.verse}`,
  }));
  const scripture = { kind: 'reference', translation: 'KJV', hits, passages } as const;
  return { query, songs: [], scripture, media: [], presentations: [], services: [] };
}

test.each([
  ['jn 3:16', [['John 3:16', '3:16']]],
  ['ps 119', [['Psalm 119:1–176', '119:1']]],
  ['jn 3:35-4:2', [['John 3:35–4:2', '3:35']]],
  [
    'jn 3:16; rom 5:8-9',
    [
      ['John 3:16', '3:16'],
      ['Romans 5:8–9', '5:8'],
    ],
  ],
])('the reference "%s" gives whole passages', (query, passages) => {
  const found = entries(t, foundFor(query));
  expect(found.map(({ title, detail }) => [title, detail])).toEqual(passages);
  // For an entry that is not a scripture draft the chain gives false, so a wrong kind fails the
  // comparison too.
  expect(found.map(({ does }) => 'draft' in does && does.draft.type === 'scripture' && does.draft.passage)).toEqual(parseReference(query));
});
