import type { SongDraft } from '../../shared/library/songs.ts';

/** What one file gives to the library. */
export interface SongImport {
  items: SongDraft[];
  /** For the operator: what was left out and why. */
  warnings: string[];
}
