import type { CatalogueEntry, Translation } from '../../shared/scripture/bibles.ts';
import type { BibleMeta } from './files/parsedBible.ts';

const EBIBLE_SITE_NAME = 'eBible.org';
/** Its folder of texts. */
const EBIBLE = 'https://ebible.org/Scriptures/';

/** A translation in the list of the open-Bible site. */
export interface CatalogueRow {
  id: string;
  languageCode: string;
  /** In the language itself. */
  languageName: string;
  languageNameInEnglish: string;
  title: string;
  shortTitle: string;
  description: string;
  copyright: string;
  redistributable: boolean;
  downloadable: boolean;
  /** Verses of the Old Testament. */
  ot: number;
  /** Verses of the New Testament. */
  nt: number;
}

/** The site's list, read anew when it has aged. */
export interface EbibleCatalogue {
  load(): Promise<{ rows: readonly CatalogueRow[]; offline: boolean }>;
  /** Among the rows last read. */
  row(id: string): CatalogueRow | null;
  /** What the Bible Library lists. `installed` gives the installed id by the site's id. */
  entries(usable: readonly Translation[], rows: readonly CatalogueRow[], installed: ReadonlyMap<string, string>): CatalogueEntry[];
}

/** Texts of the site that come with the program, by their ids there. */
export const BUILT_IN_EBIBLE: ReadonlyMap<string, string> = new Map([
  ['eng-kjv', 'KJV'],
  ['eng-kjv2006', 'KJV'],
  ['engwebp', 'WEB'],
  ['eng-asv', 'ASV'],
  ['engBBE', 'BBE'],
  ['yor', 'YOR'],
  ['ibo', 'IBO'],
  ['hausa', 'HAU'],
  ['fraLSG', 'LSG'],
  ['spaRV1909', 'RV1909'],
  ['porbrbsl', 'BPM'],
]);

/** `engwebp` is known as WEBP. */
export function ebibleAbbreviation({ id }: Pick<CatalogueRow, 'id'>): string {
  const short = id.replace(/^eng-?/i, '').replace(/[^a-z\d]/gi, '');
  return (short || id).toUpperCase().slice(0, 12);
}

export const ebibleMeta = (row: CatalogueRow): BibleMeta => ({
  abbreviation: ebibleAbbreviation(row),
  name: row.shortTitle || row.title,
  language: row.languageCode,
  license: row.copyright || EBIBLE_SITE_NAME,
  source: EBIBLE_SITE_NAME,
  edition: row.description || null,
});

export const ebibleAddresses = (id: string) => ({
  /** One verse a line. */
  vpl: `${EBIBLE}${encodeURIComponent(id)}_vpl.zip`,
  /** Holds the translation's own names of the books. */
  usfx: `${EBIBLE}${encodeURIComponent(id)}_usfx.zip`,
  terms: new URL(`/find/details.php?id=${encodeURIComponent(id)}`, EBIBLE).href,
});
