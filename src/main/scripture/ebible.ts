import type { Translation } from '../../shared/scripture/bibles.ts';
import type { BibleMeta } from './files/parsedBible.ts';
import { parseCsv } from './parseCsv.ts';

export const EBIBLE_SITE_NAME = 'eBible.org';
/** The ids of its texts begin with it, here and in the catalogue. */
export const EBIBLE_PREFIX = 'eb:';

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

/** What texts of the site are called here, by their ids there. Some of them may come with the program. */
const BUILT_IN_EBIBLE: ReadonlyMap<string, string> = new Map([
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

/** The built-in text that makes a download of the site's one needless. */
export function builtInAs(siteId: string, translations: readonly Translation[]): Translation | undefined {
  const builtIn = BUILT_IN_EBIBLE.get(siteId);
  return builtIn === undefined ? undefined : translations.find(({ id, source }) => source === 'bundled' && id === builtIn);
}

const REQUIRED = ['translationId', 'languageCode', 'title', 'Redistributable', 'Copyright', 'downloadable'];

/** Fails when it is another kind of list. */
export function parseEbibleCatalogue(text: string): CatalogueRow[] {
  const [header, ...rows] = parseCsv(text);
  if (!header) return [];
  if (!REQUIRED.every((name) => header.includes(name))) throw new Error('catalogue-form');
  const columns = new Map(header.map((name, index) => [name, index]));
  return rows
    .filter((row) => row.length >= header.length - 2)
    .map((row) => toCatalogueRow((name) => row[columns.get(name) ?? -1] ?? ''))
    .filter(({ id }) => id);
}

const toCatalogueRow = (cell: (name: string) => string): CatalogueRow => ({
  id: cell('translationId'),
  languageCode: cell('languageCode'),
  languageName: cell('languageName'),
  languageNameInEnglish: cell('languageNameInEnglish'),
  title: cell('title'),
  shortTitle: cell('shortTitle'),
  description: cell('description'),
  copyright: cell('Copyright'),
  redistributable: cell('Redistributable') === 'True',
  downloadable: cell('downloadable') === 'True',
  ot: Number(cell('OTverses')) || 0,
  nt: Number(cell('NTverses')) || 0,
});

/** What people call it: `fraLSG` is LSG. Others are known by their ids: `engwmb` is WMB. */
export function ebibleAbbreviation({ id }: Pick<CatalogueRow, 'id'>): string {
  const short = id.replace(/^eng-?/i, '').replace(/[^a-z\d]/gi, '');
  return BUILT_IN_EBIBLE.get(id) ?? (short || id).toUpperCase().slice(0, 12);
}

export const ebibleMeta = (row: CatalogueRow): BibleMeta => ({
  abbreviation: ebibleAbbreviation(row),
  name: row.shortTitle || row.title,
  language: row.languageCode,
  license: row.copyright || EBIBLE_SITE_NAME,
  source: EBIBLE_SITE_NAME,
  edition: row.description || null,
});

/** The pages on which the site describes its texts; `folder` is that of the texts. */
export function ebibleTerms(folder: string): (id: string) => string {
  const page = new URL('/find/details.php', folder).href;
  return (id) => `${page}?id=${encodeURIComponent(id)}`;
}

export const ebibleAddresses = (folder: string, id: string) => ({
  /** One verse a line. */
  vpl: `${folder}${encodeURIComponent(id)}_vpl.zip`,
  /** Holds the translation's own names of the books. */
  usfx: `${folder}${encodeURIComponent(id)}_usfx.zip`,
  terms: ebibleTerms(folder)(id),
});
