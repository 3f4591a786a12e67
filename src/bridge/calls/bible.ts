import type {
  BookChapters,
  CatalogueEntry,
  FellBack,
  ImportedBible,
  Passage,
  ScriptureSearch,
  Translation,
  TranslationHit,
  TranslationSearch,
  Verse,
} from '../../shared/scripture/bibles.ts';
import type { PassageRef } from '../../shared/scripture/passages.ts';

export interface BibleCalls {
  /** All 66, or those that a translation on this computer has. */
  'bible.books'(translation?: string): BookChapters[];
  /** What the Bible Library lists; `offline` when the list could not be refreshed. */
  'bible.catalogue'(): { entries: CatalogueEntry[]; offline: boolean };
  /** A few hits of every translation on this computer. */
  'bible.searchAll'(query: string): ScriptureSearch<TranslationHit>;
  /** Answers when the text can be read; the state shows meanwhile how far it is. */
  'bible.install'(catalogueId: string): Translation;
  /** Without a path the operator chooses the file; null when he did not. */
  'bible.importFile'(path?: string): ImportedBible | null;
  /** Tells which settings had named the translation and now name another one, or none. */
  'bible.remove'(id: string): { fellBack: FellBack[] };
  'bible.search'(translation: string, query: string): TranslationSearch;
  'bible.passage'(translation: string, passage: PassageRef): Passage;
  /** Empty when the translation lacks the chapter. */
  'bible.chapter'(translation: string, book: string, chapter: number): Verse[];
  /** Also in the book names of the chosen translation; null when the text is no reference. */
  'bible.parse'(query: string): PassageRef[] | null;
}
