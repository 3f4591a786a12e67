/*
 * Turns changes of outputs and settings into commands for the history. Each method reads the
 * present state, works out the new one and hands over a pair of closures: `apply` writes the new
 * state and `revert` the old. The history runs `apply` at once, so nothing is written before
 * `perform`. Changes that would alter nothing return earlier and leave no entry. The functions at
 * the end pick the label of an output's step from the fields in its patch.
 */
import { isDeepStrictEqual } from 'node:util';
import { failure, later, mainT } from '../../i18n/said.ts';
import { MAX_OUTPUTS, OUTPUT_DEFAULTS, type Output } from '../../shared/library/outputs.ts';
import { settingLabel } from '../../shared/library/settingLabel.ts';
import type { SettingKey, Settings } from '../../shared/library/settings.ts';
import type { OutputPatch } from '../../shared/outputs/cleanOutputPatch.ts';
import type { DisplayInfo } from '../../shared/outputs/displays.ts';
import type { History } from './History.ts';
import type { OutputsRepo } from './OutputsRepo.ts';
import type { SettingsRepo } from './SettingsRepo.ts';

export interface EditsNeeds {
  history: History;
  outputs: OutputsRepo;
  settings: SettingsRepo;
  /** As they are connected now. */
  displays(): readonly DisplayInfo[];
}

/** What the operator changes of outputs and settings, each time a step that can be undone. Takes clean values. */
export class Edits {
  readonly #needs: EditsNeeds;

  constructor(needs: EditsNeeds) {
    this.#needs = needs;
  }

  /** For the audience, on a display that the studio leaves free, or in a window. */
  createOutput(): void {
    // `displays` is called apart from its object here, so an implementation cannot rely on `this`.
    const { history, outputs, displays } = this.#needs;
    const count = outputs.list().length;
    if (count >= MAX_OUTPUTS) throw failure('errors.maxOutputs', { max: MAX_OUTPUTS });
    const display = displays().find(({ hasOperatorWindow }) => !hasOperatorWindow);
    // The record is complete, with its id and position, before the step is made. Doing it again
    // therefore inserts the same output, and `revert` knows which id to remove.
    const output: Output = {
      ...structuredClone(OUTPUT_DEFAULTS),
      id: outputs.newId(),
      name: mainT()('names.output', { n: count + 1 }),
      kind: 'audience',
      displayId: display?.id ?? null,
      displayLabel: display?.label ?? null,
      mode: display ? 'fullscreen' : 'window',
      enabled: true,
      position: outputs.nextPosition(),
    };
    history.perform({
      label: later('history.add', { name: output.name }),
      apply: () => outputs.insert(output),
      revert: () => outputs.remove(output.id),
    });
  }

  /** Without a label it is named by what changes. */
  updateOutput(id: string, patch: OutputPatch, label?: () => string): void {
    const { history, outputs, displays } = this.#needs;
    const before = outputs.get(id);
    if (!before) throw new Error(`No output ${id}`);
    // Finds nothing when the patch leaves the display out, sets it to null or names one that is
    // not connected.
    const display = displays().find((one) => one.id === patch.displayId);
    // The label changes only along with `displayId`. A patch with display 7, which is not
    // connected, stores 7 and a null label; a patch of the name alone keeps the old label.
    const after: Output = { ...before, ...patch, ...(patch.displayId !== undefined && { displayLabel: display?.label ?? null }) };
    // Compares by content, so a patch with an equal copy of `ndi` is no step either.
    if (isDeepStrictEqual(after, before)) return;
    history.perform({
      label: label ?? outputLabel(before, patch, display),
      apply: () => outputs.update(after),
      revert: () => outputs.update(before),
    });
  }

  removeOutput(id: string): void {
    const { history, outputs } = this.#needs;
    const output = outputs.get(id);
    if (!output) return;
    history.perform({
      label: later('history.remove', { name: output.name }),
      apply: () => outputs.remove(id),
      // Puts back the whole record as it was read before the removal, under its old id.
      revert: () => outputs.insert(output),
    });
  }

  /** For settings that are not quiet. A list counts as changed whenever it is set. */
  setSetting<K extends SettingKey>(key: K, value: Settings[K]): void {
    const { history, settings } = this.#needs;
    const before = settings.get(key);
    // Compares by identity, which suits plain values; an equal but new array gets past it.
    if (value === before) return;
    history.perform({
      label: settingLabel(key, value),
      apply: () => settings.set(key, value),
      revert: () => settings.set(key, before),
    });
  }
}

/**
 * `satisfies` makes a new output mode a type error until it has a label here.
 */
const MODE_LABELS = {
  window: 'history.outputWindow',
  headless: 'history.outputHeadless',
  fullscreen: 'history.outputFullscreen',
} as const satisfies Record<Output['mode'], string>;

/** `display` is the one that the patch names, if it is connected. */
function outputLabel({ name, ndi }: Output, patch: OutputPatch, display: DisplayInfo | undefined): () => string {
  // A new name outweighs the display: name and display 2 together read as a rename. Display 2 with
  // a mode reads as sending the output there.
  if (patch.name === undefined && display) return later('history.sendOutputTo', { name, display: display.label });
  return later(labelKey(patch, ndi), { name });
}

/**
 * The first field that matches names the step, so the order is a ranking. `displayId` gets this
 * far without a name only when it is null or its display is not connected, hence "unassign".
 */
function labelKey(patch: OutputPatch, ndi: Output['ndi']) {
  if (patch.name !== undefined) return 'history.rename';
  if (patch.displayId !== undefined) return 'history.unassignOutput';
  if (patch.mode !== undefined) return MODE_LABELS[patch.mode];
  if (patch.enabled !== undefined) return patch.enabled ? 'history.outputOn' : 'history.outputOff';
  if (patch.kind !== undefined) return patch.kind === 'stage' ? 'history.outputAsStage' : 'history.outputAsAudience';
  if (patch.layerMask !== undefined) return 'history.outputLayers';
  if (patch.themeId !== undefined) return patch.themeId === null ? 'history.outputClearTheme' : 'history.outputTheme';
  if (patch.ndi !== undefined) {
    // `ndi` holds the values before the change. If the switch stays as it was, another setting
    // must have changed.
    if (patch.ndi.enabled === ndi.enabled) return 'history.outputNdiSettings';
    return patch.ndi.enabled ? 'history.outputNdiOn' : 'history.outputNdiOff';
  }
  return patch.stageLayoutId === undefined ? 'history.change' : 'history.outputStageLayout';
}
