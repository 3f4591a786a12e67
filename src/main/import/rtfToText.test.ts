import iconv from 'iconv-lite';
import { expect, test } from 'vitest';
import { rtfToText } from './rtfToText.ts';

const FONTS = String.raw`{\fonttbl{\f0\fnil Arial;}{\f1\fnil\fcharset128 Mincho;}{\f2\fcharset204 Cyr;}}`;

test.each([
  ['lines and words', String.raw`{\rtf1\ansi\ansicpg1252 Hello\par World\line\tab x\emdash y\page}`, 'Hello\nWorld\n\tx—y\n'],
  ['raw line ends', '{\\rtf1 Amazing\r\n grace\\\r\nhow\\\nsweet}', 'Amazing grace\nhow\nsweet'],
  ['what a backslash keeps', String.raw`\{\\\}\~\_\-x`, '{\\}\u00a0-x'],
  ['bytes of the document', String.raw`\'e9\ansicpg1251\'e9\ansicpg65001\'c3\'a9\mac\'8e\ansicpg77777\'e9`, 'éйééé'],
  ['bytes of a font', String.raw`{\rtf1\ansicpg1250${FONTS}{\f1\'82\'a0}\'b3{\f2\'e9\f0\'b3}{\f1\'83e{\*\x}\'83\\}}`, 'あłйłテソ'],
  ['a letter and what stands in for it', String.raw`\u8364?\u8364\'80{\uc0\u8364?\uc2\u8364??x}\u-10179?\u-8704?`, '€€€?€x😀'],
  [
    'what is not the body',
    String.raw`{\*\generator Writer;}${FONTS}{\colortbl;\red0;}{\info{\title T}}{\pict\bin5 }}}}}ff}{\field{\*\fldinst HYPERLINK}{\fldrslt link}}`,
    'link',
  ],
  ['a group that nobody closed', String.raw`{\b Holy}}{\i holy\'zz\'`, 'Holyholy'],
  ['a backslash at its end', 'Holy\\', 'Holy'],
])('a rich text with %s', (_what, rtf, text) => {
  expect(rtfToText(rtf)).toBe(text);
  expect(rtfToText(Buffer.from(rtf))).toBe(text);
});

test.each([
  ['utf8', String.raw`\ansicpg1252 Señor 主`, 'Señor 主'],
  ['windows-1251', String.raw`\ansicpg1251 Бог\u1041\'c1`, 'БогБ'],
  ['shift_jis', String.raw`{\rtf1${FONTS}\f1 主よ}`, '主よ'],
])('letters that stand unescaped in %s stay the same', (encoding, rtf, text) => {
  expect(rtfToText(iconv.encode(rtf, encoding))).toBe(text);
});
