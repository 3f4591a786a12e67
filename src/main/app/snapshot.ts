import type { StateSnapshot } from '../../bridge/state.ts';
import { aiState } from './ai.ts';
import { appState } from './app.ts';
import { automationState } from './automation.ts';
import { backupsState } from './backups.ts';
import { biblesState } from './bibles.ts';
import { broadcastState } from './broadcast.ts';
import { channelsState } from './channels.ts';
import { cloudState } from './cloud.ts';
import { keysState } from './keys.ts';
import { layersState } from './layers.ts';
import { libraryState } from './library.ts';
import { outputsState } from './outputs.ts';
import type { Parts } from './parts.ts';
import { remoteState } from './remote.ts';
import { updatesState } from './updates.ts';
import { videoState } from './video.ts';

/** Everything the studio shows, as it is now. */
export const snapshot = (parts: Parts): StateSnapshot => ({
  ...outputsState(parts),
  ...layersState(parts),
  ...appState(parts),
  ...libraryState(parts),
  ...biblesState(parts),
  ...keysState(parts),
  ...aiState,
  ...automationState,
  ...backupsState,
  ...broadcastState,
  ...channelsState,
  ...cloudState,
  ...remoteState,
  ...updatesState,
  ...videoState,
});
