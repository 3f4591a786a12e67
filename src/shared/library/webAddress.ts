import { failure } from '../../i18n/said.ts';
import { cleanText } from './cleaning.ts';

/** Pages and the main process both have it. */
declare const URL: { new (address: string): { readonly href: string; readonly protocol: string }; canParse(address: string): boolean };

const LONGEST = 2000;

/** The address of a page to be shown, as the operator types it. */
export function cleanUrl(value: unknown): string {
  const typed = cleanText(value, LONGEST);
  const address = /^[a-z][a-z\d+.-]*:/i.test(typed) ? typed : `https://${typed}`;
  if (!URL.canParse(address)) throw failure('errors.notWebAddress');
  const page = webPage(address);
  if (!page) throw failure('errors.httpOnly');
  return page;
}

/** An address in full; null for what cannot be opened as a web page. */
export const cleanLink = (value: unknown): string | null => webPage(cleanText(value, LONGEST));

function webPage(address: string): string | null {
  if (!URL.canParse(address)) return null;
  const { href, protocol } = new URL(address);
  return protocol === 'http:' || protocol === 'https:' ? href : null;
}
