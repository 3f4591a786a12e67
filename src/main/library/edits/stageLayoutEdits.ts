/*
 * Turns saving and deleting stage layouts into labelled steps for History. Deleting also touches
 * the outputs: those that show the layout are noted first, so that a revert can point them at it
 * again.
 */
import { randomUUID } from 'node:crypto';
import { later } from '../../../i18n/said.ts';
import type { StageLayout } from '../../../shared/library/stageLayouts.ts';
import type { OutputsRepo } from '../records/OutputsRepo.ts';
import type { StageLayoutsRepo } from '../records/StageLayoutsRepo.ts';
import type { History } from './History.ts';
import { recordStep } from './recordStep.ts';

export interface StageLayoutEditsNeeds {
  history: History;
  stageLayouts: StageLayoutsRepo;
  outputs: OutputsRepo;
}

export const stageLayoutEdits = ({ history, stageLayouts, outputs }: StageLayoutEditsNeeds) => ({
  /** Answers its id: a fresh one when the given one names no layout. */
  saveStageLayout(layout: Omit<StageLayout, 'id'> & { id?: string }): string {
    const before = stageLayouts.get(layout.id ?? '');
    const id = before?.id ?? randomUUID();
    const label = later(before ? 'history.editStageLayout' : 'history.addStageLayout', { name: layout.name });
    history.perform({ label, ...recordStep(stageLayouts, id, before, { ...layout, id }) });
    return id;
  },

  removeStageLayout(id: string): void {
    const layout = stageLayouts.get(id);
    if (!layout) return;
    // Noted before the removal, since afterwards an output may no longer name the layout.
    const shownOn = outputs.list().filter(({ stageLayoutId }) => stageLayoutId === id);
    history.perform({
      label: later('history.deleteStageLayout', { name: layout.name }),
      apply: () => stageLayouts.remove(id),
      revert() {
        // The layout comes back first, so that the outputs name one that exists.
        stageLayouts.put(layout);
        // Each output is read anew, which keeps what else was changed in it since; the noted one
        // serves only when none is found.
        for (const output of shownOn) outputs.update({ ...(outputs.get(output.id) ?? output), stageLayoutId: id });
      },
    });
  },
});
