import { IPC } from '../../bridge/channels.ts';
import type { Slices, StateSnapshot } from '../../bridge/state.ts';
import { appState } from './app.ts';
import { automationState } from './automation.ts';
import { backupsState } from './backups.ts';
import { biblesState } from './bibles.ts';
import { broadcastState } from './broadcast.ts';
import { syncWeb } from './browser.ts';
import { type Change, shownIn } from './changes.ts';
import { channelsState } from './channels.ts';
import { cloudState } from './cloud.ts';
import { followState } from './follow.ts';
import { keysState } from './keys.ts';
import { layersState } from './layers.ts';
import { libraryState } from './library.ts';
import { listeningState } from './listening.ts';
import { outputsState } from './outputs.ts';
import type { Parts } from './parts.ts';
import { remoteState } from './remote.ts';
import { updatesState } from './updates.ts';
import { videoState } from './video.ts';

const slicesOf = (parts: Parts): Slices<StateSnapshot> => ({
  ...outputsState(parts),
  ...layersState(parts),
  ...appState(parts),
  ...libraryState(parts),
  ...biblesState(parts),
  ...keysState(parts),
  ...backupsState(parts),
  ...listeningState(parts),
  ...automationState(parts),
  ...broadcastState,
  ...channelsState(parts),
  ...cloudState,
  ...remoteState(parts),
  ...followState(parts),
  ...updatesState,
  ...videoState(parts),
});

/** Everything the studio shows, as it is now. */
export function snapshot(parts: Parts): StateSnapshot {
  // biome-ignore lint/plugin: nothing of it is left out
  return read(slicesOf(parts), () => true) as StateSnapshot;
}

/** Sends the studio what these changes have changed of it. */
export function pushState(parts: Parts, changes: ReadonlySet<Change>): void {
  syncWeb(parts);
  const { shows, lists } = shownIn(changes);
  for (const list of lists) parts.revisions[list]++;
  parts.studio?.page.send(IPC.state, read(slicesOf(parts), shows));
}

function read<State>(slices: Slices<State>, isDue: (slice: keyof State) => boolean): Partial<State> {
  const state: Partial<State> = {};
  for (const slice in slices) if (isDue(slice)) state[slice] = slices[slice]();
  return state;
}
