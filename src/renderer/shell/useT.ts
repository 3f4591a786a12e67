import { appTranslator } from '../../i18n/appTranslator.ts';
import { resolveLocale } from '../../i18n/locales.ts';

/** The translator of the operator's language: that of his system. */
export const useT = () => appTranslator(resolveLocale('system', navigator.languages));
