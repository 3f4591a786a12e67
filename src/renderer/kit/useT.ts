/*
 * Turns the language chosen in the settings into a translator. Until the state is there the
 * preference is undefined, which counts as 'system', so the browser's languages decide.
 */
import { appTranslator } from '../../i18n/appTranslator.ts';
import { type Locale, resolveLocale } from '../../i18n/locales.ts';
import type { Translator } from '../../i18n/translator.ts';
import type { Settings } from '../../shared/library/settings.ts';
import { PSEUDO_LOCALE } from '../drawing/pseudoLocale.ts';
import { type Studio, useStudio } from './studio.ts';

type Preference = Settings['appearance.language'] | undefined;

/** The operator's language, or that of his system. */
export const currentLocale = (preference: Preference): Locale => resolveLocale(preference ?? 'system', navigator.languages);

const translatorOf = (preference: Preference): Translator => appTranslator(currentLocale(preference), PSEUDO_LOCALE);

export const useT = (): Translator => translatorOf(useStudio(language));

/** The same outside of components: for notices, announcements and menus. */
export const getT = (): Translator => translatorOf(language(useStudio.getState()));

/**
 * Stands below the two functions that use it: they read it when they are called, after the whole
 * module has run.
 */
const language = ({ state }: Studio): Preference => state?.settings['appearance.language'];
