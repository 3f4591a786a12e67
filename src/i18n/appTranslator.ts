import { en } from './en/catalog.ts';
import { es } from './es/catalog.ts';
import { fr } from './fr/catalog.ts';
import type { Locale } from './locales.ts';
import { pt } from './pt/catalog.ts';
import { createTranslator, type Translator } from './translator.ts';

const made = new Map<string, Translator>();

/** Made at the first use and kept. There is one pseudo-locale, in English, whatever locale is asked for. */
export function appTranslator(locale: Locale, pseudo = false): Translator {
  const id = pseudo ? 'pseudo' : locale;
  const translator = made.get(id) ?? createTranslator(pseudo ? 'en' : locale, en, { fr, pt, es }, { pseudo });
  made.set(id, translator);
  return translator;
}
