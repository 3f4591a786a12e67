import { useSyncExternalStore } from 'react';
import type { Texts } from '../../i18n/keys.ts';
import { LOCALES, type Locale, resolveLocale } from '../../i18n/locales.ts';
import { createTranslator, type Translator } from '../../i18n/translator.ts';
import { readStored, writeStored } from '../kit/storage.ts';
import { en } from './en.ts';
import { es } from './es.ts';
import { fr } from './fr.ts';
import { pt } from './pt.ts';

type PhoneTexts = Texts<typeof en>;
export type PhoneTranslator = Translator<PhoneTexts>;
/** The texts that ask for no values. */
export type PlainText = { [K in keyof PhoneTexts]: PhoneTexts[K] extends [] ? K : never }[keyof PhoneTexts];
/** A text that is worded whenever it is shown, in the language of that moment. */
export type Say = (t: PhoneTranslator) => string;
export type LanguageChoice = Locale | 'system';

const made = new Map<string, PhoneTranslator>();
const readers = new Set<() => void>();
/** Read at the first use. */
let choice: LanguageChoice | null = null;
let isPseudo: boolean | null = null;

/** Made at the first use and kept. There is one pseudo-locale, in English, whatever locale is asked for. */
export function remoteTranslator(locale: Locale, pseudo: boolean): PhoneTranslator {
  const id = pseudo ? 'pseudo' : locale;
  const translator = made.get(id) ?? createTranslator(pseudo ? 'en' : locale, en, { fr, pt, es }, { pseudo });
  made.set(id, translator);
  return translator;
}

/** The translator of the language that this phone speaks now. */
export function remoteT(): PhoneTranslator {
  isPseudo ??= readPseudo();
  return remoteTranslator(resolveLocale(languageChoice(), phoneLanguages()), isPseudo);
}

/** The same for a component, which follows a change of the language. */
export const useT = (): PhoneTranslator => useSyncExternalStore(subscribe, remoteT);

export const useLanguageChoice = (): LanguageChoice => useSyncExternalStore(subscribe, languageChoice);

export function chooseLanguage(wanted: LanguageChoice): void {
  if (wanted === languageChoice()) return;
  choice = wanted;
  writeStored('language', wanted === 'system' ? null : wanted);
  for (const reader of readers) reader();
}

/** The most wanted first. */
export const phoneLanguages = (): readonly string[] => (navigator.languages.length > 0 ? navigator.languages : [navigator.language]);

/** That by which the phone itself writes times: one set to British English is more exact than the texts are. */
export function formatLocale({ locale }: PhoneTranslator): string {
  const own = phoneLanguages().find((tag) => tag.toLowerCase().split(/[-_]/)[0] === locale);
  try {
    return (own && Intl.getCanonicalLocales(own)[0]) ?? locale;
  } catch {
    // Some phones name languages in a way that no standard knows.
    return locale;
  }
}

const languageChoice = (): LanguageChoice => {
  choice ??= storedChoice();
  return choice;
};

const storedChoice = (): LanguageChoice => LOCALES.find((locale) => locale === readStored('language')) ?? 'system';

function subscribe(reader: () => void): () => void {
  // The same listener counts once, however many readers there are.
  window.addEventListener('languagechange', tellReaders);
  window.addEventListener('storage', followOtherPages);
  readers.add(reader);
  return () => readers.delete(reader);
}

function tellReaders(): void {
  for (const reader of readers) reader();
}

/** The language was chosen in another tab of this browser, or all that is stored was cleared there. */
function followOtherPages({ key }: StorageEvent): void {
  if (key !== null && !key.endsWith('.language')) return;
  choice = storedChoice();
  tellReaders();
}

/** Puts every text between ⟦ and ⟧, to find what has not gone through the catalog. */
function readPseudo(): boolean {
  try {
    return localStorage.getItem('orvella.pseudoLocale') === '1';
  } catch {
    return false;
  }
}
