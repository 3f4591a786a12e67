import type { Catalog, English, Message, Plural, Texts } from './keys.ts';
import type { Locale } from './locales.ts';

export interface Translator<T extends { [K in keyof T]: unknown[] } = Texts<English>> {
  <K extends keyof T & string>(key: K, ...values: T[K]): string;
  /** For dates, times and numbers that a caller writes himself. */
  readonly locale: Locale;
}

export interface TranslatorOptions {
  /** Puts every text between ⟦ and ⟧: what then stands without them has not gone through the catalog. */
  pseudo?: boolean;
}

/** `source` is English; where a language has no text, that of `source` shows. */
export function createTranslator<C extends Catalog>(
  locale: Locale,
  source: C,
  translations: { readonly [L in Locale]?: Catalog },
  { pseudo = false }: TranslatorOptions = {},
): Translator<Texts<C>> {
  const messages = new Map([...messagesOf(source), ...messagesOf(translations[locale] ?? {})]);
  const plurals = new Intl.PluralRules(locale);
  const numbers = new Intl.NumberFormat(locale);

  function translate(key: string, values?: Record<string, string | number>): string {
    const message = messages.get(key);
    if (message === undefined) return key;
    const text = keptTogether(typeof message === 'string' ? message : formFor(Number(values?.count ?? 0), message));
    const said = values ? fill(text, values) : text;
    return pseudo ? `⟦${said}⟧` : said;
  }

  function formFor(count: number, forms: Plural): string {
    return (count === 0 && forms.zero) || forms[plurals.select(count)] || forms.other;
  }

  /** In one pass: a value that itself holds braces stays as it is. */
  function fill(text: string, values: Record<string, string | number>): string {
    return text.replace(/\{(\w+)\}/g, (typed, name: string) => {
      const value = values[name];
      return typeof value === 'number' ? numbers.format(value) : (value ?? typed);
    });
  }

  return Object.freeze(Object.assign(translate, { locale }));
}

function messagesOf(catalog: Catalog): [key: string, Message][] {
  return Object.entries(catalog).flatMap(([space, texts]) =>
    Object.entries(texts).map(([name, message]): [string, Message] => [`${space}.${name}`, message]),
  );
}

/** French has blanks around its marks: no line begins with a colon, and none ends with an opening quote. */
const keptTogether = (text: string): string => text.replace(/ (?=[:;?%»])|(?<=«) /g, '\u00a0');
