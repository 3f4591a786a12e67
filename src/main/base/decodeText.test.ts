/*
 * Encodes each text with iconv-lite and expects `decodeText` to find the encoding from the bytes
 * alone.
 */
import iconv from 'iconv-lite';
import { expect, test } from 'vitest';
import { decodeText } from './decodeText.ts';

const declared = (encoding: string) => `<?xml version="1.0" encoding="${encoding}"?>`;

test.each([
  ['UTF-8', 'utf8', '“Señor”'],
  ['UTF-8 with its mark', 'utf8', '\ufeff“Señor”'],
  ['what Notepad calls Unicode', 'utf-16', '“Señor” 主'],
  ['an old Windows encoding', 'windows-1252', '“Señor”'],
  ['the encoding that its first line names', 'windows-1251', `${declared('windows-1251')}Бог`],
  ['an encoding that nobody knows', 'windows-1252', `${declared('church')}Señor`],
])('a file in %s keeps its letters', (_title, encoding, text) => {
  // A byte order mark in the text is dropped by `decodeText`, so the expected text goes without
  // it.
  expect(decodeText(iconv.encode(text, encoding))).toBe(text.replace('\ufeff', ''));
});
