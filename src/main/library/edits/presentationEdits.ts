/*
 * Saves, imports and deletes presentations as steps of the history. Saving and deleting swap a
 * single record, while an import also brings in media files and must apply or revert both
 * together.
 */
import { randomUUID } from 'node:crypto';
import { later } from '../../../i18n/said.ts';
import type { Presentation } from '../../../shared/library/presentations.ts';
import type { MediaRepo, MediaRow } from '../media/MediaRepo.ts';
import type { PresentationsRepo } from '../records/PresentationsRepo.ts';
import type { History } from './History.ts';
import { filesStep } from './mediaEdits.ts';
import { recordStep } from './recordStep.ts';

export interface PresentationEditsNeeds {
  history: History;
  presentations: PresentationsRepo;
  media: MediaRepo;
}

export const presentationEdits = ({ history, presentations, media }: PresentationEditsNeeds) => ({
  /** Answers its id: a fresh one when the given one names no presentation. `source` is that of a new one. */
  savePresentation(
    presentation: Pick<Presentation, 'title' | 'themeId' | 'slides'> & { id?: string },
    source: Presentation['source'] = 'editor',
  ): string {
    // Decides three things: whether this is an edit, which id is kept, and what undo writes back.
    const before = presentations.get(presentation.id ?? '');
    const id = before?.id ?? randomUUID();
    const label = later(before ? 'history.edit' : 'history.add', { name: presentation.title });
    history.perform({
      label,
      ...recordStep(presentations, id, before, { ...presentation, id, source: before?.source ?? source }),
    });
    return id;
  },

  /** An imported one, with the files that came in it. */
  addPresentation(presentation: Omit<Presentation, 'updatedAt'>, rows: readonly MediaRow[]): void {
    // Made once for the step, because it carries the file rows from one undo to the next redo.
    const files = filesStep(media, rows);
    history.perform({
      label: later('history.import', { name: presentation.title }),
      apply() {
        // Files go first: if one cannot be stored, the error leaves before the presentation is
        // written.
        files.insert();
        presentations.put(presentation);
      },
      // The reverse order, so the presentation is gone before its files are.
      revert() {
        presentations.remove(presentation.id);
        files.remove();
      },
    });
  },

  removePresentation(id: string): void {
    // Kept by the step as the record that undo puts back.
    const presentation = presentations.get(id);
    if (!presentation) return;
    history.perform({
      label: later('history.delete', { name: presentation.title }),
      ...recordStep(presentations, id, presentation, null),
    });
  },
});
