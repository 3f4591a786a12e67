/*
 * Compares the rows read from short texts with the expected fields.
 */
import { expect, test } from 'vitest';
import { parseCsv } from './parseCsv.ts';

// Empty fields count: a line with only a comma gives two of them, while an empty text gives no row
// at all.
test.each<[string, string, string[][]]>([
  [
    'a byte-order mark and line ends of Windows',
    '\ufeffa,b\r\n1,2\r\n',
    [
      ['a', 'b'],
      ['1', '2'],
    ],
  ],
  ['commas, quotes and lines inside quotes', '"The ""Good"" News, 2nd\nedition",x\n', [['The "Good" News, 2nd\nedition', 'x']]],
  [
    'empty fields, also in quotes',
    'a,,""\n,\n',
    [
      ['a', '', ''],
      ['', ''],
    ],
  ],
  [
    'a last row without a line end',
    'a,b\n1,',
    [
      ['a', 'b'],
      ['1', ''],
    ],
  ],
  ['a quote that is never closed', 'a,"b\nc', [['a', 'b\nc']]],
  ['nothing', '', []],
])('%s', (_title, text, rows) => {
  expect(parseCsv(text)).toEqual(rows);
});
