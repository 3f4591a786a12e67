/** The languages of the program, in the order in which they are offered. */
export const LOCALES = ['en', 'fr', 'pt', 'es'] as const;
export type Locale = (typeof LOCALES)[number];

/** Each in its own language, so that it is found whatever language shows. */
export const LOCALE_NAMES: Record<Locale, string> = { en: 'English', fr: 'Français', pt: 'Português', es: 'Español' };

/** The system's languages are tags such as `fr-CA` or `pt_BR`, the most wanted first. */
export function resolveLocale(preference: Locale | 'system' | null, systemLanguages: readonly string[]): Locale {
  if (preference && preference !== 'system') return preference;
  return firstSpoken(systemLanguages) ?? 'en';
}

/** The language that a request asks for by its Accept-Language header; null when the program speaks none of those. */
export function requestLocale(acceptLanguage: string | readonly string[] | undefined): Locale | null {
  const wanted = [acceptLanguage ?? []]
    .flat()
    .flatMap((line) => line.split(','))
    .map((part) => {
      const [tag = '', ...settings] = part.split(';').map((piece) => piece.trim());
      const weight = settings.map((setting) => /^q=([\d.]+)$/.exec(setting)?.[1]).find((found) => found !== undefined);
      return { tag, weight: Number(weight ?? 1) };
    })
    .filter(({ weight }) => weight > 0)
    .sort((a, b) => b.weight - a.weight);
  return firstSpoken(wanted.map(({ tag }) => tag));
}

function firstSpoken(tags: readonly string[]): Locale | null {
  const bases = tags.map((tag) => tag.toLowerCase().split(/[-_]/)[0]);
  return bases.map((base) => LOCALES.find((locale) => locale === base)).find((locale) => locale !== undefined) ?? null;
}
