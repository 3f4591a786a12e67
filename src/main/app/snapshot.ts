import type { StateSnapshot } from '../../bridge/state.ts';
import { appState } from './app.ts';
import { biblesState } from './bibles.ts';
import { keysState } from './keys.ts';
import { layersState } from './layers.ts';
import { libraryState } from './library.ts';
import { notYetState } from './notYet.ts';
import { outputsState } from './outputs.ts';
import type { Parts } from './parts.ts';

/** Everything the studio shows, as it is now. */
export const snapshot = (parts: Parts): StateSnapshot => ({
  ...notYetState,
  ...outputsState(parts),
  ...layersState(parts),
  ...appState(parts),
  ...libraryState(parts),
  ...biblesState(parts),
  ...keysState(parts),
});
