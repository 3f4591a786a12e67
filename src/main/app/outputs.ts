import { IPC, type Messages } from '../../bridge/channels.ts';
import type { OutputsState } from '../../bridge/state/outputs.ts';
import type { Page } from '../../desktop/desktop.ts';
import { later, mainT } from '../../i18n/said.ts';
import { partOf } from '../../shared/library/cleaning.ts';
import { OUTPUT_DEFAULTS } from '../../shared/library/outputs.ts';
import { cleanVideoState } from '../../shared/outputs/pageReports.ts';
import type { DisplaysNeeds } from '../outputs/Displays.ts';
import type { OutputWindowsNeeds } from '../outputs/OutputWindows.ts';
import type { Parts } from './parts.ts';

/** A church has at least one screen. */
export function makeFirstOutput({ outputs }: Parts): void {
  if (outputs.list().length > 0) return;
  outputs.insert({
    ...OUTPUT_DEFAULTS,
    id: outputs.newId(),
    name: mainT()('names.mainProjector'),
    kind: 'audience',
    displayId: null,
    displayLabel: null,
    mode: 'fullscreen',
    enabled: true,
    position: 0,
  });
}

export const displaysNeeds = (parts: Parts): DisplaysNeeds => ({
  desktop: parts.desktop,
  log: parts.log,
  onChange: () => reconcile(parts),
});

export const outputWindowsNeeds = (parts: Parts): OutputWindowsNeeds => ({
  desktop: parts.desktop,
  clock: parts.clock,
  log: parts.log,
  layersFor: () => parts.layers.get(),
  onChange: () => parts.publish(),
  onUserClosed: (id) => {
    const output = parts.outputs.get(id);
    if (output?.enabled) parts.edits.updateOutput(id, { enabled: false }, later('history.closeOutput', { name: output.name }));
  },
});

export const outputsState = ({ displays, outputs, outputWindows }: Parts): OutputsState => ({
  displays: displays.list(),
  outputs: outputs.list(),
  outputStatus: outputWindows.status(),
});

type OutputMessages = Extract<keyof Messages, `orv:output:${string}`>;

/** What output pages tell. Nobody else is heard. */
export const outputMessages = ({ outputWindows }: Parts): { [C in OutputMessages]: (from: Page, ...args: unknown[]) => void } => ({
  [IPC.outputReady]: ({ id }) => outputWindows.rendererReady(id),
  [IPC.outputBeat]: ({ id }, video) => outputWindows.rendererBeat(id, cleanVideoState(video)),
  [IPC.outputPause]: ({ id }, ms) => {
    if (isNumber(ms)) outputWindows.rendererPause(id, ms);
  },
  [IPC.outputStats]: ({ id }, stats) => {
    const { fps, frameMs } = partOf(stats);
    if (isNumber(fps) && isNumber(frameMs)) outputWindows.recordStats(id, { fps, frameMs });
  },
});

const isNumber = (value: unknown): value is number => Number.isFinite(value);

/** Output windows follow the outputs and the displays. */
export function reconcile(parts: Parts): void {
  // The library may be closed already.
  if (parts.quitting) return;
  parts.outputWindows.reconcile(parts.outputs.list(), parts.displays.list());
  parts.publish();
}
