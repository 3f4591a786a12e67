import type { Song, SongDraft, SongSummary } from '../../shared/library/songs.ts';

export interface ImportedSongs {
  items: Omit<SongDraft, 'id' | 'themeId'>[];
  /** What was left out and why, for the operator. */
  warnings: string[];
  ids: string[];
}

export interface SongCalls {
  /** The best hits first, or all by title; at most 500. */
  'songs.list'(query?: string): SongSummary[];
  'songs.get'(id: string): Song;
  /** Answers its id: one without an id is a new song. */
  'songs.save'(song: SongDraft): string;
  'songs.remove'(id: string): void;
  /** Finds the sections of pasted lyrics; nothing is saved. */
  'songs.split'(text: string, title?: string): SongDraft;
  /** Without paths the operator chooses the files. */
  'songs.import'(paths?: string[]): ImportedSongs;
}
