import type { LyricCleanup } from '../../shared/import/lyricCleanup.ts';
import type { SongSection } from '../../shared/library/songs.ts';

/** What sermon notes have become. */
export interface AddedNotes {
  title: string;
  /** How many items the service has got. */
  slides: number;
  by: LyricCleanup['by'];
  warnings: string[];
  /** How long it took. */
  ms: number;
}

export interface AiCalls {
  'ai.take'(suggestionId: string, to: 'live' | 'preview'): void;
  'ai.dismiss'(suggestionId: string): void;
  /** Finds the sections of pasted lyrics and fits their lines to a theme; null is the default one. Nothing is saved. */
  'ai.cleanLyrics'(text: string, title: string, themeId: string | null): LyricCleanup;
  /** Answers the sections with a translation, line for line. The language is a code such as `yo`. */
  'ai.translateSong'(sections: SongSection[], language: string): SongSection[];
  /** Puts slides at the end of the open service. For a blank text the operator chooses a file; null when he cancels. */
  'ai.notesToSlides'(text: string): AddedNotes | null;
}
