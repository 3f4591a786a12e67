export interface BibleMeta {
  abbreviation: string;
  name: string;
  /** A language code such as "en" or "pt-BR"; "und" when the file does not say. */
  language: string;
  /** Shown with the text. */
  license: string;
  source: string | null;
  edition: string | null;
}

export interface ParsedVerse {
  book: string;
  chapter: number;
  verse: number;
  text: string;
}

/** A translation as its file gives it. */
export interface ParsedBible {
  meta: BibleMeta;
  verses: ParsedVerse[];
  /** The translation's own names of its books, by code. */
  bookNames: Record<string, string>;
  /** What was left out: `book:Tobit`. */
  notes: string[];
}
