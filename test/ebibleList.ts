import type { CatalogueRow } from '../src/main/scripture/ebible.ts';

/** The columns of the site's own list: more than the program reads, and in the site's order. */
const COLUMNS: Readonly<Record<string, (row: CatalogueRow) => unknown>> = {
  languageCode: ({ languageCode }) => languageCode,
  translationId: ({ id }) => id,
  languageName: ({ languageName }) => languageName,
  languageNameInEnglish: ({ languageNameInEnglish }) => languageNameInEnglish,
  dialect: () => '',
  homeDomain: () => 'ebible.test',
  title: ({ title }) => title,
  description: ({ description }) => description,
  Redistributable: ({ redistributable }) => inWords(redistributable),
  Copyright: ({ copyright }) => copyright,
  UpdateDate: () => '2026-03-01',
  OTbooks: ({ ot }) => (ot > 0 ? 39 : 0),
  OTverses: ({ ot }) => ot,
  NTbooks: ({ nt }) => (nt > 0 ? 27 : 0),
  NTverses: ({ nt }) => nt,
  shortTitle: ({ shortTitle }) => shortTitle,
  downloadable: ({ downloadable }) => inWords(downloadable),
  font: () => 'Gentium',
};

const inWords = (value: boolean) => (value ? 'True' : 'False');

/** A row of the list: a New Testament that anyone may pass on. */
export const ebibleRow = (id: string, changes: Partial<CatalogueRow> = {}): CatalogueRow => ({
  ...{ id, languageCode: 'eng', languageName: 'English', languageNameInEnglish: 'English', title: `The ${id} New Testament` },
  ...{ shortTitle: '', description: '', copyright: 'Public Domain', redistributable: true, downloadable: true, ot: 0, nt: 7957 },
  ...changes,
});

/** `translations.csv` as the open-Bible site writes it. */
export function ebibleList(rows: readonly CatalogueRow[]): string {
  const lines = [Object.keys(COLUMNS), ...rows.map((row) => Object.values(COLUMNS).map((column) => String(column(row))))];
  return `\ufeff${lines.map((fields) => fields.map(quoted).join(',')).join('\r\n')}\r\n`;
}

const quoted = (field: string) => (/[",\n]/.test(field) ? `"${field.replaceAll('"', '""')}"` : field);
