import type { OutputCalls } from '../../bridge/calls/outputs.ts';
import type { Answers } from '../../bridge/calls.ts';
import type { OutputsState } from '../../bridge/state/outputs.ts';
import type { Slices } from '../../bridge/state.ts';
import { failure, later, mainT } from '../../i18n/said.ts';
import { OUTPUT_DEFAULTS, type Output } from '../../shared/library/outputs.ts';
import { cleanOutputPatch } from '../../shared/outputs/cleanOutputPatch.ts';
import type { DisplaysNeeds } from '../outputs/Displays.ts';
import type { OutputWindowsNeeds } from '../outputs/OutputWindows.ts';
import { givenText } from './given.ts';
import { ndiFeedNeeds } from './ndi.ts';
import { layersFor, pushChannels, pushOutputs, stageFeed } from './outputPages.ts';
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
  onChange: () => {
    parts.publish('displays');
    reconcile(parts);
  },
});

export const outputWindowsNeeds = (parts: Parts): OutputWindowsNeeds => ({
  desktop: parts.desktop,
  clock: parts.clock,
  log: parts.log,
  ...ndiFeedNeeds(parts),
  layersFor: (id) => layersFor(parts, id),
  stageFeed: (id) => stageFeed(parts, id),
  onChange: () => parts.publish('outputStatus'),
  onUserClosed: (id) => {
    const output = parts.outputs.get(id);
    if (output?.enabled) parts.library.updateOutput(id, { enabled: false }, later('history.closeOutput', { name: output.name }));
  },
});

export function forgiveGraphics({ desktop, outputWindows }: Parts): void {
  desktop.on('processGone', (kind) => {
    if (kind === 'GPU') outputWindows.graphicsEnded();
  });
}

export const outputsState = ({ displays, outputs, outputWindows }: Parts): Slices<OutputsState> => ({
  displays: () => displays.list(),
  outputs: () => outputs.list(),
  outputStatus: () => outputWindows.status(),
});

export function outputAnswers(parts: Parts): Answers<OutputCalls> {
  const { library, channels, themes, stageLayouts, outputWindows } = parts;
  return {
    'outputs.create': () => library.createOutput(),
    'outputs.update': (id, given) => {
      const patch = cleanOutputPatch(given, {
        themeExists: (theme) => themes.get(theme) !== null,
        stageLayoutExists: (layout) => stageLayouts.get(layout) !== null,
      });
      if (patch.channel && !channels.config(patch.channel)) throw failure('errors.channelGone');
      library.updateOutput(givenText(id), patch);
    },
    'outputs.remove': (id) => library.removeOutput(givenText(id)),
    'outputs.reload': (id) => outputWindows.reload(typeof id === 'string' ? id : null),
    'outputs.windowForNow': (id) => {
      outputWindows.windowForNow(givenText(id));
      reconcile(parts);
    },
  };
}

/** A display that has been here is waited for: another one of its name is another wall. */
const waitsForItsOwn =
  ({ desktop }: Parts) =>
  (output: Output): Output =>
    output.displayId !== null && desktop.knowsDisplay(output.displayId) ? { ...output, displayLabel: null } : output;

/** Output windows follow the outputs and the displays. */
export function reconcile(parts: Parts): void {
  // While something is still ending after the studio, no output opens again.
  if (!parts.studio) return;
  parts.outputWindows.reconcile(parts.outputs.list().map(waitsForItsOwn(parts)), parts.displays.list());
  pushOutputs(parts);
  pushChannels(parts);
  parts.publish('outputStatus');
}
