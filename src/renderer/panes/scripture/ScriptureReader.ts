import { create } from 'zustand';
import type { BookChapters, Verse } from '../../../shared/scripture/bibles.ts';
import type { PassageRef } from '../../../shared/scripture/passages.ts';
import { formatReference } from '../../../shared/scripture/references.ts';
import { act, errorText } from '../../kit/studio.ts';
import {
  BEGINNING,
  type Chapter,
  type ChapterPlace,
  chapterBeside,
  chaptersToKeep,
  chosenRows,
  type Found,
  type Reading,
  type Run,
  rowsOf,
  withFound,
  withPassage,
  withQuery,
  withRun,
  withText,
} from './reading.ts';

export interface ScriptureReaderNeeds {
  /** Those that the translation has. */
  books(translation: string): Promise<BookChapters[]>;
  /** Empty when the translation lacks the chapter. */
  chapter(translation: string, book: string, chapter: number): Promise<Verse[]>;
}

/** The next chapter is read when so few rows are left. */
const ROWS_AHEAD = 3;

/** Reads the Bible for one verse list, chapter by chapter, and keeps what is chosen there. */
export class ScriptureReader {
  readonly useReading = create<Reading>()(() => BEGINNING);
  readonly #needs: ScriptureReaderNeeds;
  #translation = '';
  /** Chapters on their way to either end of the list. Another map whenever it begins anew: what comes for an older one is late. */
  #coming = new Map<1 | -1, Promise<void>>();

  constructor(needs: ScriptureReaderNeeds) {
    this.#needs = needs;
  }

  /** Reads in that translation from now on, and begins with what is shown. */
  async readIn(translation: string): Promise<void> {
    this.#translation = translation;
    void this.#listBooks(translation);
    await this.#read(chaptersToKeep(this.#now));
  }

  async open(place: ChapterPlace): Promise<void> {
    this.#change((reading) => ({ ...reading, place, awaited: null }));
    await this.#read([place]);
  }

  /** Leaves a search, and marks the passage in its chapter. */
  async openPassage(passage: PassageRef): Promise<void> {
    const { book, chapter } = passage.start;
    const before = this.#now;
    const reading: Reading = { ...withQuery(before, ''), heard: passage };
    const isThere = !before.found && before.place.book === book && before.place.chapter === chapter;
    const chosen = isThere ? withPassage(reading, passage) : null;
    this.#change(() => chosen ?? { ...reading, place: { book, chapter }, awaited: passage });
    if (!chosen) await this.#read([{ book, chapter }]);
  }

  readonly type = (query: string): void => this.#change((reading) => withQuery(reading, query));

  readonly showFound = (found: Found): void => this.#change((reading) => withFound(reading, found));

  /** The next chapter is read as well when the run ends near the last row. */
  choose(run: Run): void {
    this.#change((reading) => withRun(reading, run));
    if (rowsOf(this.#now).slice(-ROWS_AHEAD).includes(run.end)) this.readOn();
  }

  /** Chooses the verse after (1) or before (-1) what is chosen, also in the chapter beside it; false where there is none. */
  async step(by: 1 | -1): Promise<boolean> {
    const { run, found } = this.#now;
    const target = () => {
      const rows = rowsOf(this.#now);
      const edge = chosenRows(rows, run).at(by === 1 ? -1 : 0);
      return edge && rows[rows.indexOf(edge) + by];
    };
    if (run && !found && !target()) await this.#readBeside(by);
    const row = target();
    // The operator may have chosen something else meanwhile.
    if (!row || this.#now.run !== run) return false;
    this.choose({ anchor: row, end: row });
    this.#change((reading) => ({ ...reading, reveal: { row, block: 'nearest' } }));
    return true;
  }

  /** The next chapter comes under the last one. */
  readonly readOn = (): void => {
    if (!this.#now.found) void this.#readBeside(1);
  };

  get #now(): Reading {
    return this.useReading.getState();
  }

  #change(change: (reading: Reading) => Reading): void {
    this.useReading.setState(change, true);
  }

  async #listBooks(translation: string): Promise<void> {
    const books = await act(() => this.#needs.books(translation));
    if (books && translation === this.#translation) this.#change((reading) => ({ ...reading, books }));
  }

  async #read(places: readonly ChapterPlace[]): Promise<void> {
    const [translation, coming] = [this.#translation, new Map()];
    this.#coming = coming;
    const { chapters, problem } = await Promise.all(places.map((place) => this.#chapter(place))).then(
      (read) => ({ chapters: read, problem: null }),
      (error) => ({ chapters: [], problem: errorText(error) }),
    );
    if (coming !== this.#coming) return;
    const [place = this.#now.place] = places;
    this.#change((reading) => withText({ ...reading, place }, { chapters, translation, problem }));
  }

  /** Whoever asks while the chapter is read waits for the same one. */
  #readBeside(step: 1 | -1): Promise<void> {
    const coming = this.#coming;
    const chapter =
      coming.get(step) ?? this.#addBeside(step, this.#now.chapters.at(step === 1 ? -1 : 0)).finally(() => coming.delete(step));
    coming.set(step, chapter);
    return chapter;
  }

  async #addBeside(step: 1 | -1, last: ChapterPlace | undefined): Promise<void> {
    const coming = this.#coming;
    const place = last && chapterBeside(this.#now.books, last, step);
    const chapter = place && (await act(() => this.#chapter(place)));
    if (!chapter || coming !== this.#coming) return;
    // A translation may leave out a whole chapter.
    if (chapter.rows.length === 0) return this.#addBeside(step, place);
    const joined = (chapters: Reading['chapters']) => (step === 1 ? [...chapters, chapter] : [chapter, ...chapters]);
    this.#change((reading) => ({ ...reading, chapters: joined(reading.chapters) }));
  }

  async #chapter({ book, chapter }: ChapterPlace): Promise<Chapter> {
    const rows = await this.#needs.chapter(this.#translation, book, chapter);
    const whole = { start: { book, chapter, verse: 1 }, end: { book, chapter, verse: Number.POSITIVE_INFINITY } };
    return { key: `${book} ${chapter}`, heading: formatReference(whole), book, chapter, rows };
  }
}
