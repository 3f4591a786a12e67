import { appTranslator } from '../../i18n/appTranslator.ts';
import { type Locale, requestLocale, resolveLocale } from '../../i18n/locales.ts';
import type { Translator } from '../../i18n/translator.ts';

export interface LanguageNeeds {
  /** The operator's choice, read for every text. */
  preference(): Locale | 'system' | null;
  /** The most wanted first. */
  systemLanguages(): readonly string[];
  /** Marks every text that went through the catalog. */
  pseudo: boolean;
  warn(line: string): void;
}

/** Which language the program speaks. A change of the operator's choice holds from the next text on. */
export class Language {
  readonly #needs: LanguageNeeds;
  readonly #listeners = new Set<(locale: Locale) => void>();
  #announced: Locale;

  constructor(needs: LanguageNeeds) {
    this.#needs = needs;
    this.#announced = this.mainLocale();
  }

  mainLocale(): Locale {
    return resolveLocale(this.#preference(), this.#needs.systemLanguages());
  }

  mainT(): Translator {
    return appTranslator(this.mainLocale(), this.#needs.pseudo);
  }

  /** For a phone or a control app: its own language if the program speaks it. */
  replyT(acceptLanguage: string | readonly string[] | undefined): Translator {
    return appTranslator(requestLocale(acceptLanguage) ?? this.mainLocale(), this.#needs.pseudo);
  }

  onLanguageChange(listener: (locale: Locale) => void): () => void {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  }

  /** After every change of the operator's choice. */
  checkLanguage(): void {
    const locale = this.mainLocale();
    if (locale === this.#announced) return;
    this.#announced = locale;
    for (const listener of [...this.#listeners]) {
      try {
        listener(locale);
      } catch (error) {
        this.#needs.warn(`A listener could not follow the change of language: ${String(error)}`);
      }
    }
  }

  #preference(): Locale | 'system' | null {
    try {
      return this.#needs.preference();
    } catch {
      // The library is closed before the last texts are said; a failure at that moment still needs its words.
      return null;
    }
  }
}

/** As the system lists them for its programs. */
export const systemLanguages = (): string[] => [
  ...(process.env.LANGUAGE ?? '').split(':').filter((language) => language !== ''),
  new Intl.DateTimeFormat().resolvedOptions().locale,
];
