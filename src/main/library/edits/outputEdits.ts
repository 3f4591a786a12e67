/*
 * Creates, changes and removes outputs as steps of the history. A new output is matched against
 * the connected displays and the outputs that already fill them. Changes store whole records,
 * before and after, and the label of a change is worked out from the fields in the patch.
 */
import { isDeepStrictEqual } from 'node:util';
import { failure, later, mainT } from '../../../i18n/said.ts';
import { MAX_OUTPUTS, OUTPUT_DEFAULTS, type Output } from '../../../shared/library/outputs.ts';
import type { OutputPatch } from '../../../shared/outputs/cleanOutputPatch.ts';
import { type DisplayInfo, resolveDisplay } from '../../../shared/outputs/displays.ts';
import type { OutputsRepo } from '../records/OutputsRepo.ts';
import type { History } from './History.ts';

export interface OutputEditsNeeds {
  history: History;
  outputs: OutputsRepo;
  /** As they are connected now. */
  displays(): readonly DisplayInfo[];
}

export const outputEdits = ({ history, outputs, displays }: OutputEditsNeeds) => ({
  /** For the audience, on a display that is free. Where the studio has the only one, in a window. */
  createOutput(): void {
    const others = outputs.list();
    if (others.length >= MAX_OUTPUTS) throw failure('errors.maxOutputs', { max: MAX_OUTPUTS });
    // The display with the operator's window is no candidate, even if it is the only one.
    const screens = displays().filter(({ hasOperatorWindow }) => !hasOperatorWindow);
    // Only outputs that are on and fullscreen fill a display. One that resolves to no connected
    // display gives undefined, which matches no id below.
    const filled = others
      .filter(({ enabled, mode }) => enabled && mode === 'fullscreen')
      .map((other) => resolveDisplay(other, displays())?.id);
    // The first free one: with the operator on 1 and an output filling 2, display 3 is taken.
    // Undefined means that all are filled or that there are none.
    const display = screens.find(({ id }) => !filled.includes(id));
    const output: Output = {
      ...structuredClone(OUTPUT_DEFAULTS),
      id: outputs.newId(),
      name: mainT()('names.output', { n: others.length + 1 }),
      kind: 'audience',
      displayId: display?.id ?? null,
      displayLabel: display?.label ?? null,
      mode: screens.length > 0 ? 'fullscreen' : 'window',
      // It would cover what people are looking at.
      enabled: screens.length === 0 || display !== undefined,
      position: outputs.nextPosition(),
    };
    history.perform({
      label: later('history.add', { name: output.name }),
      // The record is complete before the step, so redo inserts the same id, name and position.
      apply: () => outputs.insert(output),
      revert: () => outputs.remove(output.id),
    });
  },

  /** Without a label it is named by what changes. */
  updateOutput(id: string, patch: OutputPatch, label?: () => string): void {
    const before = outputs.get(id);
    // Unlike removal, which passes over a missing output, this counts as an error of the caller.
    if (!before) throw new Error(`No output ${id}`);
    const display = displays().find((one) => one.id === patch.displayId);
    // The stored label changes only along with `displayId`. It becomes null when the patch clears
    // the display or names one that is not connected.
    const after: Output = { ...before, ...patch, ...(patch.displayId !== undefined && { displayLabel: display?.label ?? null }) };
    if (isDeepStrictEqual(after, before)) return;
    history.perform({
      label: label ?? outputLabel(before, patch, display),
      // Writes the whole record, not just the patch, so undo and redo do not depend on which
      // fields were named.
      apply: () => outputs.update(after),
      revert: () => outputs.update(before),
    });
  },

  removeOutput(id: string): void {
    const output = outputs.get(id);
    if (!output) return;
    history.perform({
      label: later('history.remove', { name: output.name }),
      apply: () => outputs.remove(id),
      revert: () => outputs.insert(output),
    });
  },
});

/**
 * A mode without a label here does not compile.
 */
const MODE_LABELS = {
  window: 'history.outputWindow',
  headless: 'history.outputHeadless',
  fullscreen: 'history.outputFullscreen',
} as const satisfies Record<Output['mode'], string>;

/** `display` is the one that the patch names, if it is connected. */
function outputLabel({ name, ndi }: Output, patch: OutputPatch, display: DisplayInfo | undefined): () => string {
  // A new name takes precedence over a new display. The name shown is the one from before the
  // patch.
  if (patch.name === undefined && display) return later('history.sendOutputTo', { name, display: display.label });
  return later(labelKey(patch, ndi), { name });
}

/**
 * The first field that matches names the whole step, so the order matters: a patch with both
 * `mode` and `enabled` is labelled by its mode.
 */
function labelKey(patch: OutputPatch, ndi: Output['ndi']) {
  if (patch.name !== undefined) return 'history.rename';
  // A connected display has been handled by the caller, unless a name is in the patch too.
  if (patch.displayId !== undefined) return 'history.unassignOutput';
  if (patch.mode !== undefined) return MODE_LABELS[patch.mode];
  if (patch.enabled !== undefined) return patch.enabled ? 'history.outputOn' : 'history.outputOff';
  if (patch.kind !== undefined) return patch.kind === 'stage' ? 'history.outputAsStage' : 'history.outputAsAudience';
  if (patch.layerMask !== undefined) return 'history.outputLayers';
  if (patch.themeId !== undefined) return patch.themeId === null ? 'history.outputClearTheme' : 'history.outputTheme';
  if (patch.ndi !== undefined) {
    // The patch carries the settings as a whole, so the earlier ones tell whether it was switched
    // or only adjusted.
    if (patch.ndi.enabled === ndi.enabled) return 'history.outputNdiSettings';
    return patch.ndi.enabled ? 'history.outputNdiOn' : 'history.outputNdiOff';
  }
  return patch.stageLayoutId === undefined ? 'history.change' : 'history.outputStageLayout';
}
