import { words } from '../../../shared/library/words.ts';
import type { CatalogueEntry, Translation } from '../../../shared/scripture/bibles.ts';
import { languageNames } from '../../kit/texts.ts';

export const FILTERS = ['all', 'installed', 'favourites', 'available', 'online', 'licence'] as const;
export type Filter = (typeof FILTERS)[number];

/** A line of the catalogue with all by which it is found. */
export interface FoundBy {
  entry: CatalogueEntry;
  words: string;
}

const STATUS_ORDER: Readonly<Record<CatalogueEntry['status'], number>> = { installed: 1, online: 2, available: 3, licence: 4 };

export const isUsable = ({ status }: Pick<CatalogueEntry, 'status'>): boolean => status === 'installed' || status === 'online';

/** What was installed or removed shows at once, though the catalogue is still being asked for again: that can take until the network answers. */
export function withTextsHere(entries: readonly CatalogueEntry[], bibles: readonly Pick<Translation, 'id'>[]): CatalogueEntry[] {
  const here = new Set(bibles.map(({ id }) => id));
  return entries.flatMap((entry): CatalogueEntry[] => {
    if (entry.removable && !here.has(entry.id)) return [];
    return [entry.status === 'available' && here.has(entry.id) ? { ...entry, status: 'installed', removable: true } : entry];
  });
}

/** By language and abbreviation. Languages are found by their names in the operator's own language, too. */
export function byLanguage(entries: readonly CatalogueEntry[], locale: string): FoundBy[] {
  const { compare } = new Intl.Collator(locale);
  const nameOf = languageNames(locale);
  return entries
    .map((entry) => {
      const { abbreviation, name, language, languageName } = entry;
      return { entry, words: words([abbreviation, name, language, languageName, nameOf(language)].join('\n')) };
    })
    .sort(({ entry: a }, { entry: b }) => compare(a.languageName, b.languageName) || compare(a.abbreviation, b.abbreviation));
}

/** Favourites first, then by what can be done with them; else they keep their order. */
export function inListOrder(found: readonly FoundBy[], favourites: ReadonlySet<string>): FoundBy[] {
  const place = ({ entry }: FoundBy) => (favourites.has(entry.id) ? 0 : STATUS_ORDER[entry.status]);
  return [...found].sort((a, b) => place(a) - place(b));
}

export const passes = ({ id, status }: CatalogueEntry, filter: Filter, favourites: ReadonlySet<string>): boolean =>
  filter === 'all' || (filter === 'favourites' ? favourites.has(id) : status === filter);
