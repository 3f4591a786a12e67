/*
 * Turns changes to media records into steps of the history. Each edit looks up what is stored,
 * returns early when nothing would change, and otherwise performs a step that holds both the new
 * and the old state. Import and removal are the same pair of actions with the roles swapped.
 */
import { isDeepStrictEqual } from 'node:util';
import { later } from '../../../i18n/said.ts';
import type { MediaSettings } from '../../../shared/library/media.ts';
import type { MediaRepo, MediaRow } from '../media/MediaRepo.ts';
import type { History } from './History.ts';

export interface MediaEditsNeeds {
  history: History;
  media: MediaRepo;
}

/**
 * Puts files into the library and takes them out again, as they are by then: the studio measures a file only once. The files themselves
 * stay until the clean-up.
 */
export function filesStep(media: MediaRepo, rows: readonly MediaRow[]) {
  // Shared by both actions and renewed on each removal, so the next insert writes the latest rows.
  let known = rows;
  return {
    insert() {
      for (const row of known) media.insert(row);
    },
    remove() {
      // Has to come before the removal, after which there is nothing left to read. A row that is
      // already gone keeps its last known state.
      known = known.map((row) => media.row(row.id) ?? row);
      for (const { id } of known) media.remove(id);
    },
  };
}

export const mediaEdits = ({ history, media }: MediaEditsNeeds) => {
  const removeMediaMany = (ids: readonly string[]): void => {
    // Drops repeated and unknown ids: a, a and a missing one leave a single row, which is then
    // labelled by its name and not as a count.
    const rows = [...new Set(ids)].flatMap((id) => media.row(id) ?? []);
    const [first, second] = rows;
    if (!first) return;
    const files = filesStep(media, rows);
    history.perform({
      label: second ? later('history.removeFiles', { count: rows.length }) : later('history.remove', { name: first.file_name }),
      apply: files.remove,
      revert: files.insert,
    });
  };

  return {
    /** Of files that are in the media folder already. */
    addMedia(rows: readonly MediaRow[]): void {
      const [first, second] = rows;
      if (!first) return;
      const files = filesStep(media, rows);
      history.perform({
        label: second ? later('history.importFiles', { count: rows.length }) : later('history.import', { name: first.file_name }),
        apply: files.insert,
        revert: files.remove,
      });
    },

    /** How it plays. */
    updateMedia(id: string, settings: MediaSettings): void {
      const file = media.get(id);
      if (!file || isDeepStrictEqual(settings, file.settings)) return;
      history.perform({
        label: later('history.mediaPlayback', { name: file.fileName }),
        apply: () => media.setSettings(id, settings),
        // `file` was read before the step and still holds the earlier settings.
        revert: () => media.setSettings(id, file.settings),
      });
    },

    renameMedia(id: string, fileName: string): void {
      const file = media.get(id);
      if (!file || fileName === file.fileName) return;
      history.perform({
        label: later('history.rename', { name: file.fileName }),
        apply: () => media.rename(id, fileName),
        revert: () => media.rename(id, file.fileName),
      });
    },

    removeMedia: (id: string): void => removeMediaMany([id]),
    removeMediaMany,
  };
};
