import type { Translator } from '../../i18n/translator.ts';

/** Short, for what is told apart within one list. */
export const id = (): string => Math.random().toString(36).slice(2, 10);

export const uid = (): string => crypto.randomUUID();

/** What there is to say, side by side. */
export const parts = (...texts: (string | false | null | undefined)[]): string => texts.filter(Boolean).join(' · ');

/** "42%" */
export const percentText = (done: number, total: number, t: Translator): string =>
  (total > 0 ? Math.min(1, done / total) : 0).toLocaleString(t.locale, { style: 'percent' });

/** "4.5%", of a place or a size from 0 to 100. */
export const inPercent = (percent: number, t: Translator): string =>
  (percent / 100).toLocaleString(t.locale, { style: 'percent', maximumFractionDigits: 1 });

/** Bytes as whole mebibytes. */
export const mb = (bytes: number): number => Math.round(bytes / 2 ** 20);

/** What the languages of codes are called in another one; the code itself when it has no name there. */
export function languageNames(locale: string): (code: string) => string {
  const names = new Intl.DisplayNames(locale, { type: 'language' });
  return (code) => {
    try {
      return names.of(code) ?? code;
    } catch {
      // Not a code at all.
      return code;
    }
  };
}

/** The same for a single one. */
export const languageName = (code: string, locale: string): string => languageNames(locale)(code);

/** Two letters for a person's mark. */
export function initials(name: string): string {
  const [first = '?', ...others] = name.trim().split(/\s+/).filter(Boolean);
  const [a = '', b = ''] = first;
  const [last = b] = others.at(-1) ?? '';
  return (a + last).toUpperCase();
}
