/*
 * Turns changes to the media list into steps of the history, each with a label, a way to apply it
 * and a way to revert it. Adding and removing use the same two closures with their roles swapped,
 * so a reverted removal inserts the very rows that were read beforehand. Calls that would change
 * nothing return before they reach the history.
 */
import { isDeepStrictEqual } from 'node:util';
import { later } from '../../i18n/said.ts';
import type { MediaSettings } from '../../shared/library/media.ts';
import type { History } from './History.ts';
import type { MediaRepo, MediaRow } from './MediaRepo.ts';

export interface MediaEditsNeeds {
  history: History;
  media: MediaRepo;
}

/** The files themselves stay until the clean-up, so that a step finds them again. */
export const mediaEdits = ({ history, media }: MediaEditsNeeds) => {
  // Only builds the step; the rows are touched when the function it returns is called.
  const insert = (rows: readonly MediaRow[]) => () => {
    for (const row of rows) media.insert(row);
  };
  const remove = (rows: readonly MediaRow[]) => () => {
    for (const { id } of rows) media.remove(id);
  };

  const removeMediaMany = (ids: readonly string[]): void => {
    // Repeated ids and ids without a row drop out here. Of a, a and x, where x is unknown, one row
    // is left, so the label names that file instead of giving a count.
    const rows = [...new Set(ids)].flatMap((id) => media.row(id) ?? []);
    const [first, second] = rows;
    if (!first) return;
    history.perform({
      label: second ? later('history.removeFiles', { count: rows.length }) : later('history.remove', { name: first.file_name }),
      apply: remove(rows),
      revert: insert(rows),
    });
  };

  return {
    /** Of files that are in the media folder already. */
    addMedia(rows: readonly MediaRow[]): void {
      const [first, second] = rows;
      if (!first) return;
      history.perform({
        label: second ? later('history.importFiles', { count: rows.length }) : later('history.import', { name: first.file_name }),
        apply: insert(rows),
        revert: remove(rows),
      });
    },

    /** How it plays. */
    updateMedia(id: string, settings: MediaSettings): void {
      // Read before the change, because the revert needs the old settings.
      const file = media.get(id);
      if (!file || isDeepStrictEqual(settings, file.settings)) return;
      history.perform({
        label: later('history.mediaPlayback', { name: file.fileName }),
        apply: () => media.setSettings(id, settings),
        revert: () => media.setSettings(id, file.settings),
      });
    },

    renameMedia(id: string, fileName: string): void {
      const file = media.get(id);
      if (!file || fileName === file.fileName) return;
      // The label carries the old name, the one that the revert restores.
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
