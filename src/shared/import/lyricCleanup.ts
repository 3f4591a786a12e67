import type { SongDraft } from '../library/songs.ts';

/** What pasted lyrics have become. */
export interface LyricCleanup {
  /** With pages that fit a theme. */
  song: SongDraft;
  /** Who found the sections: the language model, or the program's own rules. */
  by: 'claude' | 'rules';
  /** For the operator. */
  warnings: string[];
}
