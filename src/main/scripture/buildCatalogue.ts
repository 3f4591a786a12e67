import type { CatalogueEntry, Translation } from '../../shared/scripture/bibles.ts';
import { builtInAs, type CatalogueRow, EBIBLE_PREFIX, EBIBLE_SITE_NAME, ebibleMeta } from './ebible.ts';

/** With fewer verses it is a portion: a single Gospel, say. */
const LEAST_VERSES = 1000;

/** Known to everybody, and shown under a licence only. */
const LICENSED: readonly (readonly [abbreviation: string, name: string, language: string, holder: string])[] = [
  ['NKJV', 'New King James Version', 'en', 'Thomas Nelson (HarperCollins Christian Publishing)'],
  ['NIV', 'New International Version', 'en', 'Biblica, Inc.'],
  ['ESV', 'English Standard Version', 'en', 'Crossway'],
  ['NLT', 'New Living Translation', 'en', 'Tyndale House Publishers'],
  ['NASB', 'New American Standard Bible', 'en', 'The Lockman Foundation'],
  ['CSB', 'Christian Standard Bible', 'en', 'Holman Bible Publishers (Lifeway)'],
  ['AMP', 'Amplified Bible', 'en', 'The Lockman Foundation'],
  ['MSG', 'The Message', 'en', 'NavPress (Tyndale House Publishers)'],
  ['RVR60', 'Reina-Valera 1960', 'es', 'Sociedades Bíblicas en América Latina (United Bible Societies)'],
];

export interface CatalogueSources {
  /** All that can be shown. */
  usable: readonly Translation[];
  /** The open-Bible site's list. */
  rows: readonly CatalogueRow[];
  /** The site's ids of the texts that were downloaded. */
  downloaded: ReadonlySet<string>;
  /** The page on which the site describes one of its texts. */
  termsOf(siteId: string): string;
}

/** What the Bible Library lists: what can be shown, then what can be downloaded, then what needs a licence. */
export function buildCatalogue({ usable, rows, downloaded, termsOf }: CatalogueSources): CatalogueEntry[] {
  const isOffered = ({ id, redistributable, downloadable, ot, nt }: CatalogueRow) =>
    redistributable && downloadable && ot + nt >= LEAST_VERSES && !downloaded.has(id) && !builtInAs(id, usable);
  const taken = new Set(usable.map(({ abbreviation }) => abbreviation.toUpperCase()));
  // Whoever has found a text by its language finds it there, too, when it is installed.
  const siteNames = new Map(rows.map((row) => [row.languageCode, rowLanguage(row)]));
  const names = new Map([...siteNames].map(([code, name]) => [languageTag(code), name]));
  const nameOf = (language: string) => siteNames.get(language) || names.get(languageTag(language)) || englishName(language);

  return [
    ...usable.map((translation): CatalogueEntry => {
      const { id, abbreviation, name, language, license, source, edition = null } = translation;
      const isDownload = id.startsWith(EBIBLE_PREFIX);
      return {
        id,
        abbreviation,
        name,
        language,
        languageName: nameOf(language),
        license,
        status: source === 'licensed' ? 'online' : 'installed',
        source: source === 'installed' ? (isDownload ? 'ebible' : 'import') : source,
        edition,
        coverage: null,
        termsUrl: isDownload ? termsOf(id.slice(EBIBLE_PREFIX.length)) : null,
        removable: source === 'installed',
      };
    }),
    ...rows.filter(isOffered).map((row): CatalogueEntry => {
      const { abbreviation, name, language, edition } = ebibleMeta(row);
      return {
        id: `${EBIBLE_PREFIX}${row.id}`,
        abbreviation,
        name,
        language,
        languageName: rowLanguage(row),
        license: row.copyright || `${EBIBLE_SITE_NAME}: redistributable`,
        status: 'available',
        source: 'ebible',
        edition,
        coverage: { ot: row.ot, nt: row.nt },
        termsUrl: termsOf(row.id),
        removable: false,
      };
    }),
    ...LICENSED.filter(([abbreviation]) => !taken.has(abbreviation)).map(([abbreviation, name, language, holder]): CatalogueEntry => {
      return {
        ...{ id: `lic:${abbreviation}`, abbreviation, name, language, languageName: nameOf(language), license: `© ${holder}`, holder },
        ...{ status: 'licence', source: 'publisher', edition: null, coverage: null, termsUrl: null, removable: false },
      };
    }),
  ];
}

/** "Spanish (español)" */
function rowLanguage({ languageName: own, languageNameInEnglish: english }: CatalogueRow): string {
  return english && own && english !== own ? `${english} (${own})` : english || own;
}

/** Spanish is "spa" to the site and "es" to others. */
function languageTag(code: string): string {
  try {
    return new Intl.Locale(code).language;
  } catch {
    // Not a code at all.
    return code;
  }
}

// Making one takes longer than naming a thousand languages.
const english = new Intl.DisplayNames('en', { type: 'language' });

/** The code itself when it has no name, or is none. */
function englishName(code: string): string {
  try {
    return (code !== 'und' && english.of(code)) || code;
  } catch {
    return code;
  }
}
