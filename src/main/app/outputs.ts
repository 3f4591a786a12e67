import type { OutputsState } from '../../bridge/state/outputs.ts';
import { later, mainT } from '../../i18n/said.ts';
import { OUTPUT_DEFAULTS } from '../../shared/library/outputs.ts';
import type { DisplaysNeeds } from '../outputs/Displays.ts';
import type { OutputWindowsNeeds } from '../outputs/OutputWindows.ts';
import { layersFor, pushOutputs, stageFeed } from './outputPages.ts';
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
  layersFor: (id) => layersFor(parts, id),
  stageFeed: (id) => stageFeed(parts, id),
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

/** Output windows follow the outputs and the displays. */
export function reconcile(parts: Parts): void {
  // The library may be closed already.
  if (parts.quitting) return;
  parts.outputWindows.reconcile(parts.outputs.list(), parts.displays.list());
  pushOutputs(parts);
  parts.publish();
}
