import type { BibleBook } from './books.ts';
import type { PassageRef, VersePoint } from './passages.ts';

/** The ids of licensed translations begin with it. */
export const API_PREFIX = 'api:';
/** The source of licensed translations, also in the catalogue. */
export const LICENSED_SOURCE = 'licensed';

/** A text that can be shown. */
export interface Translation {
  /** Tells where the text comes from: `KJV` is built in, `eb:…` was downloaded, `im:…` imported, `api:…` is licensed. */
  id: string;
  abbreviation: string;
  name: string;
  /** A language code such as "en" or "yo"; "und" when it is not known. */
  language: string;
  /** Shown with the text. */
  license: string;
  source: 'bundled' | 'installed' | typeof LICENSED_SOURCE;
  /** It is on this computer. */
  offline: boolean;
  /** Where an installed or licensed text was taken from. */
  origin?: string;
  /** Of an installed text. */
  edition?: string | null;
}

export interface Verse {
  ref: VersePoint;
  text: string;
}

export interface Passage {
  /** The id of the translation. */
  translation: string;
  /** As it stands under the text: "John 3:16–18". */
  reference: string;
  verses: Verse[];
  /** Verses of the passage that this translation does not have; absent when it has them all. The list ends after 201. */
  missing?: VersePoint[];
}

export interface ScriptureHit extends Verse {
  reference: string;
}

/** What was typed is a reference, or it was looked for as words. */
export interface ScriptureSearch<Hit extends ScriptureHit = ScriptureHit> {
  kind: 'reference' | 'keyword';
  hits: Hit[];
  /** What the reference names, in the order in which it was typed; absent for words. */
  passages?: PassageRef[];
}

/** The answer for one translation, which is named by its id. */
export interface TranslationSearch extends ScriptureSearch {
  translation: string;
}

/** A hit among all translations. */
export interface TranslationHit extends ScriptureHit {
  translation: string;
  abbreviation: string;
}

/** A book with the number of chapters that there are to read. */
export type BookChapters = Pick<BibleBook, 'code' | 'name' | 'testament' | 'chapters'>;

/** A download that is being installed, or that has failed. */
export interface BibleTask {
  /** Of the catalogue entry. */
  id: string;
  label: string;
  stage: 'download' | 'install' | 'done' | 'failed';
  /** From 0 to 1. */
  progress: number;
  error: string | null;
}

/** A line of the Bible Library: what is here, what can be downloaded, and what needs a licence. */
export interface CatalogueEntry {
  /** Of the translation that can be used, `eb:…` for one to download, `lic:…` for a publisher's. */
  id: string;
  abbreviation: string;
  name: string;
  language: string;
  /** In English, and in the language itself where that is known: "Spanish (español)". */
  languageName: string;
  license: string;
  status: 'installed' | 'online' | 'available' | 'licence';
  source: 'bundled' | typeof LICENSED_SOURCE | 'ebible' | 'import' | 'publisher';
  edition: string | null;
  /** Verses of each testament; null but for downloads. */
  coverage: { ot: number; nt: number } | null;
  termsUrl: string | null;
  /** Who grants the licence; of publishers' translations only. */
  holder?: string;
  removable: boolean;
}

export interface ImportedBible {
  translation: Translation;
  /** What was left out of the file, for the operator. */
  notes: string[];
}

/** What a removed translation was used for: as the default one, or as the second one beside it. */
export type FellBack = 'default' | 'second';
