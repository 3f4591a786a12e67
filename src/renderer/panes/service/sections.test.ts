/*
 * Checks how headers divide the rows of a service into sections and which places lie before, in or
 * after one, also for ids that are not there.
 */
import { expect, test } from 'vitest';
import { beforeSections, type Row, sectionAt, sectionBlock, sectionEnd, sectionIds, sectionOf } from './sections.ts';

/**
 * Ids in capitals become headers, here at places 1 and 4 of six rows.
 */
const rows: Row[] = ['countdown', 'WORSHIP', 'song', 'hymn', 'WORD', 'reading'].map((id) => ({
  id,
  type: id === id.toUpperCase() ? 'header' : 'song',
}));

// The middle column is worked out while the table is built, before a test runs. A drop at 4 looks
// only at rows 0 to 3, so WORD itself does not count and WORSHIP is found.
test.each([
  ['headers in their order', sectionIds(rows), ['WORSHIP', 'WORD']],
  ['a drop above everything is in no section', sectionAt(rows, 0), null],
  ['a drop before a header belongs to the section above it', sectionAt(rows, 4), 'WORSHIP'],
  ['a drop below everything belongs to the last section', sectionAt(rows, 99), 'WORD'],
  ['an item before the first header is in no section', sectionOf(rows, 'countdown'), null],
  ['an item is in the section above it', sectionOf(rows, 'hymn'), 'WORSHIP'],
  ['a removed item is in no section', sectionOf(rows, 'gone'), null],
  ['a section moves with its items', sectionBlock(rows, 'WORSHIP'), ['WORSHIP', 'song', 'hymn']],
  ['a removed section has none', sectionBlock(rows, 'GONE'), []],
  ['things go after the last item of a section', sectionEnd(rows, 'WORSHIP'), 4],
  ['or at the end of the service', sectionEnd(rows, 'WORD'), 6],
  ['also when the section is gone', sectionEnd(rows, 'GONE'), 6],
  ['above every section', beforeSections(rows), 1],
  ['a plan without sections', beforeSections(rows.slice(2, 4)), 2],
])('%s', (_, found, wanted) => {
  expect(found).toEqual(wanted);
});
