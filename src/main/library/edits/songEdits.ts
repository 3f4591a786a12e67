/*
 * Turns saving, importing and deleting songs into labelled steps that History can apply and
 * revert. What is stored is read before the step is built, so the way back has the old record at
 * hand. New ids are drawn outside the steps, so the id that the caller gets is the one that is
 * written.
 */
import { randomUUID } from 'node:crypto';
import { later } from '../../../i18n/said.ts';
import type { SongDraft } from '../../../shared/library/songs.ts';
import type { SongsRepo } from '../records/SongsRepo.ts';
import type { History } from './History.ts';
import { recordStep } from './recordStep.ts';

export interface SongEditsNeeds {
  history: History;
  songs: SongsRepo;
}

export const songEdits = ({ history, songs }: SongEditsNeeds) => ({
  /** Answers its id: a fresh one when the given one names no song. */
  saveSong(song: SongDraft): string {
    const before = songs.get(song.id ?? '');
    const id = before?.id ?? randomUUID();
    const label = later(before ? 'history.edit' : 'history.add', { name: song.title });
    history.perform({ label, ...recordStep(songs, id, before, { ...song, id }) });
    return id;
  },

  /** Answers their ids, which are fresh. */
  addSongs(drafts: readonly SongDraft[]): string[] {
    // Drawn once, here: a step that is applied again after a revert stores the songs under the ids
    // that were returned.
    const added = drafts.map((song) => ({ ...song, id: randomUUID() }));
    const [first, second] = added;
    // An empty import leaves no step behind.
    if (!first) return [];
    history.perform({
      label: second ? later('history.importSongs', { count: added.length }) : later('history.import', { name: first.title }),
      apply() {
        for (const song of added) songs.put(song);
      },
      revert() {
        for (const { id } of added) songs.remove(id);
      },
    });
    return added.map(({ id }) => id);
  },

  removeSong(id: string): void {
    const song = songs.get(id);
    if (!song) return;
    history.perform({ label: later('history.delete', { name: song.title }), ...recordStep(songs, id, song, null) });
  },
});
