/*
 * Gives the cast page its translator and a word for the device it runs on. The language is settled
 * once, as the module loads, and English stands in when the page names a language that is not in
 * LOCALES.
 */
import { castPage as en } from '../../i18n/en/castPage.ts';
import { castPage as es } from '../../i18n/es/castPage.ts';
import { castPage as fr } from '../../i18n/fr/castPage.ts';
import { LOCALES } from '../../i18n/locales.ts';
import { castPage as pt } from '../../i18n/pt/castPage.ts';
import { createTranslator } from '../../i18n/translator.ts';

/** The server writes the reader's language into the page. */
const locale = LOCALES.find((known) => known === document.documentElement.lang) ?? 'en';

export const t = createTranslator(locale, { castPage: en }, { fr: { castPage: fr }, pt: { castPage: pt }, es: { castPage: es } });

/** What the operator reads of this device. */
export function deviceWord(userAgent = navigator.userAgent): string {
  // The first match wins, so the order counts: an iPhone's user agent also says "like Mac OS X"
  // and would be called a Mac if that word stood earlier.
  const known = ['iPhone', 'iPad', 'Android', 'Mac', 'Windows'].find((word) => userAgent.includes(word));
  if (known === 'Android') return t('castPage.androidPhone');
  if (known === 'Windows') return t('castPage.windowsLaptop');
  return known ?? t('castPage.device');
}
