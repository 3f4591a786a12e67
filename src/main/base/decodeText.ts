import { isUtf8 } from 'node:buffer';
import iconv from 'iconv-lite';

/**
 * The text of a file that another program wrote: in UTF-8, or else as its first bytes or its XML declaration say, or else as
 * Windows writes the languages of Western Europe.
 */
export function decodeText(bytes: Buffer): string {
  if (isUtf8(bytes)) return bytes.toString().replace(/^\ufeff/, '');
  const head = bytes.toString('latin1', 0, 200);
  if (/^(\xff\xfe|\xfe\xff)/.test(head)) return iconv.decode(bytes, 'utf-16');
  const [, declared = ''] = /^<\?xml[^>]*\sencoding=["']([^"']+)/.exec(head) ?? [];
  return iconv.decode(bytes, iconv.encodingExists(declared) ? declared : 'windows-1252');
}
