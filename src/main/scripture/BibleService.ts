import { failure } from '../../i18n/said.ts';
import {
  API_PREFIX,
  type BookChapters,
  type CatalogueEntry,
  type Passage,
  type ScriptureSearch,
  type Translation,
  type TranslationHit,
  type TranslationSearch,
  type Verse,
} from '../../shared/scripture/bibles.ts';
import { BOOKS, type OwnNames } from '../../shared/scripture/books.ts';
import { eachVerse, type PassageRef, type VersePoint, verseOrder } from '../../shared/scripture/passages.ts';
import { formatReference, parseReference } from '../../shared/scripture/references.ts';
import type { Asked } from '../base/WorkerThread.ts';
import type { BibleLibrary } from './BibleLibrary.ts';
import type { BibleSearcher } from './BibleSearcher.ts';
import type { EbibleCatalogue } from './EbibleCatalogue.ts';
import type { InstalledBibles } from './InstalledBibles.ts';

/** A search of all translations ends with the one that brings it here. */
const ENOUGH_HITS = 200;
const MAX_MISSING = 201;

/** Texts that are shown under a licence and come from the network. */
export interface LicensedBibles {
  /** All that were ever listed, also without the network, by their ids. There may be thousands. */
  translations(): ReadonlyMap<string, Translation>;
  /** Asks which there are. */
  list(languages: 'english' | 'every'): Promise<void>;
  /** For previews and searches; nobody is told of it. */
  passage(id: string, passage: PassageRef): Promise<Passage>;
  /** The passage went live, which the licence wants to know. */
  shown(id: string, passage: PassageRef): Promise<void>;
  /** Settles when no such report is on its way. */
  reported(): Promise<void>;
}

/** Why there is no licensed text without a source. */
type Unavailable = 'bibleMain.notSetUp' | 'bibleMain.hostedSignedOut';

export interface BibleServiceNeeds {
  /** The built-in texts; null when their database cannot be opened. */
  bundled: BibleLibrary | null;
  installed: InstalledBibles;
  /** Null where nothing can be downloaded. */
  catalogue: EbibleCatalogue | null;
  searcher: Asked<BibleSearcher>;
}

/** Everything that is shown, spoken or searched of scripture is asked for here, whichever translation it is. */
export class BibleService {
  readonly #needs: BibleServiceNeeds;
  #licensed: LicensedBibles | null = null;
  #unavailable: Unavailable = 'bibleMain.notSetUp';

  constructor(needs: BibleServiceNeeds) {
    this.#needs = needs;
  }

  /** The built-in ones first, then the installed ones, then the licensed ones. */
  translations(): Translation[] {
    return [...this.#here(), ...(this.#licensed?.translations().values() ?? [])];
  }

  /** The abbreviation, also of a translation that is no longer here. */
  label(id: string): string {
    const known = this.#licensed?.translations().get(id) ?? this.#here().find((translation) => translation.id === id);
    return known?.abbreviation ?? withoutPrefix(id);
  }

  /** The books that a translation on this computer holds, with their chapters; all 66 for any other. */
  books(translation: string | null = null): BookChapters[] {
    const coverage = translation === null ? undefined : this.#local(translation)?.coverage(translation);
    const books = BOOKS.map(({ code, name, testament, chapters }) => {
      return { code, name, testament, chapters: coverage ? (coverage.get(code) ?? 0) : chapters };
    });
    return books.filter(({ chapters }) => chapters > 0);
  }

  /** Also in the book names of that translation, if it is on this computer. */
  parse(text: string, translation: string | null = null): PassageRef[] | null {
    return parseReference(text, undefined, this.#ownNames(translation));
  }

  /** In the book names of that translation, if it is on this computer. */
  reference(passage: PassageRef, translation: string | null = null): string {
    return formatReference(passage, undefined, this.#ownNames(translation));
  }

  async passage(id: string, passage: PassageRef): Promise<Passage> {
    const found = id.startsWith(API_PREFIX) ? await this.#source().passage(id, passage) : this.#library(id).passage(id, passage);
    return withMissing(found, passage);
  }

  async chapter(id: string, book: string, chapter: number): Promise<Verse[]> {
    if (!id.startsWith(API_PREFIX)) return this.#library(id).chapter(id, book, chapter);
    const { verses } = await this.#source().passage(id, { start: { book, chapter, verse: 1 }, end: { book, chapter, verse: 999 } });
    return verses;
  }

  /** A reference gives its verses, anything else the verses with these words; licensed texts are found by reference only. */
  async search(translation: string, text: string): Promise<TranslationSearch> {
    const library = this.#local(translation);
    if (text.trim() && library) return { translation, ...(await this.#needs.searcher.ask('search', library.file, translation, text)) };

    const passages = text.trim() && translation.startsWith(API_PREFIX) ? parseReference(text) : null;
    if (!passages) return { translation, kind: 'keyword', hits: [] };
    const found: Verse[] = [];
    for (const passage of passages) found.push(...(await this.passage(translation, passage)).verses);
    return { translation, kind: 'reference', hits: found.map((verse) => ({ ...verse, reference: formatVerse(verse.ref) })), passages };
  }

  /** A few hits of every translation on this computer. */
  async searchAll(text: string, hitsEach = 8): Promise<ScriptureSearch<TranslationHit>> {
    const all: ScriptureSearch<TranslationHit> = { kind: 'keyword', hits: [] };
    if (!text.trim()) return all;
    const translations = this.#here();
    // A reference in the words of one translation is looked up in all of them.
    const read = translations.map(({ id }) => this.#ownNames(id)).find((names) => parseReference(text, undefined, names));
    for (const { id, abbreviation } of translations) {
      const library = this.#local(id);
      if (!library) continue;
      const { kind, hits, passages } = await this.#needs.searcher.ask('search', library.file, id, text, hitsEach, read);
      const names = library.bookNames(id);
      all.kind = kind;
      if (passages) all.passages = passages;
      all.hits.push(...hits.map((hit) => ({ ...hit, reference: formatVerse(hit.ref, names), translation: id, abbreviation })));
      if (all.hits.length >= ENOUGH_HITS) break;
    }
    return all;
  }

  /** What the Bible Library lists. */
  async catalogue(): Promise<{ entries: CatalogueEntry[]; offline: boolean }> {
    const { catalogue, installed } = this.#needs;
    if (!catalogue) return { entries: [], offline: true };
    // Licensed texts that were not known are published when they come, and the library asks again: it does not wait for a second service.
    void this.#licensed?.list('every').catch(() => null);
    const { offline } = await catalogue.load();
    const downloaded = installed.list().flatMap(({ catalogueId }) => catalogueId ?? []);
    return { entries: catalogue.entries(this.translations(), new Set(downloaded)), offline };
  }

  /** A passage has gone live. The show does not wait for the report. */
  shown(id: string, passage: PassageRef): void {
    if (!id.startsWith(API_PREFIX)) return;
    // A display that could not be reported is kept and reported with the next one.
    void this.#licensed?.shown(id, passage).catch(() => null);
  }

  /** The program ends: what is being reported may arrive. */
  async reported(): Promise<void> {
    await this.#licensed?.reported();
  }

  /** Without a source, `unavailable` says what the operator can do about it. */
  useLicensed(source: LicensedBibles | null, unavailable: Unavailable = 'bibleMain.notSetUp'): void {
    this.#licensed = source;
    this.#unavailable = unavailable;
  }

  /** Asks the source for the texts that the operator can choose from; the others come with the Bible Library. */
  async loadLicensed(): Promise<void> {
    await this.#licensed?.list('english');
  }

  /** Those on this computer. */
  #here(): Translation[] {
    const { bundled, installed } = this.#needs;
    return [...(bundled?.translations() ?? []), ...installed.translations()];
  }

  #ownNames(translation: string | null): OwnNames | undefined {
    return translation === null ? undefined : this.#local(translation)?.bookNames(translation);
  }

  /** A built-in text wins over an installed one of the same id. */
  #local(id: string): BibleLibrary | null {
    const { bundled, installed } = this.#needs;
    return [bundled, installed.reader()].find((library) => library?.has(id)) ?? null;
  }

  #library(id: string): BibleLibrary {
    const library = this.#local(id);
    if (!library) throw this.#needs.bundled ? failure('bibleMain.noSuchTranslation', { id }) : failure('bibleMain.bundledMissing');
    return library;
  }

  #source(): LicensedBibles {
    if (!this.#licensed) throw failure(this.#unavailable);
    return this.#licensed;
  }
}

/** Lists the verses that a translation lacks, by the verses that other Bibles have. */
function withMissing(found: Passage, passage: PassageRef): Passage {
  const here = new Set(found.verses.map(({ ref }) => verseOrder(ref)));
  const missing: VersePoint[] = [];
  for (const verse of eachVerse(passage)) {
    if (!here.has(verseOrder(verse))) missing.push(verse);
    if (missing.length === MAX_MISSING) break;
  }
  return missing.length > 0 ? { ...found, missing } : found;
}

const formatVerse = (verse: VersePoint, names?: OwnNames) => formatReference({ start: verse, end: verse }, undefined, names);
const withoutPrefix = (id: string) => (id.startsWith(API_PREFIX) ? id.slice(API_PREFIX.length) : id);
