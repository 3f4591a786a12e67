import type { OutputsState } from '../../bridge/state/outputs.ts';
import { mainT } from '../../i18n/said.ts';
import type { Output } from '../../shared/outputs/outputs.ts';
import type { DisplaysNeeds } from '../outputs/Displays.ts';
import type { OutputWindowsNeeds } from '../outputs/OutputWindows.ts';
import type { Parts } from './parts.ts';

export const firstOutput = (): Output => ({
  id: 'main',
  name: mainT()('names.mainProjector'),
  enabled: true,
  displayId: null,
  displayLabel: null,
});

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
  onUserClosed: (closed) => {
    parts.outputs = parts.outputs.map((output) => (output.id === closed ? { ...output, enabled: false } : output));
  },
});

export const outputsState = ({ displays, outputs, outputWindows }: Parts): OutputsState => ({
  displays: displays.list(),
  outputs,
  outputStatus: outputWindows.status(),
});

/** Output windows follow the outputs and the displays. */
export function reconcile(parts: Parts): void {
  parts.outputWindows.reconcile(parts.outputs, parts.displays.list());
  parts.publish();
}
