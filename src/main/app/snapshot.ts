import type { StateSnapshot } from '../../bridge/state.ts';
import { appState } from './app.ts';
import { biblesState } from './bibles.ts';
import { layersState } from './layers.ts';
import { libraryState } from './library.ts';
import { outputsState } from './outputs.ts';
import type { Parts } from './parts.ts';

/** Everything the studio shows, as it is now. */
export const snapshot = (parts: Parts): StateSnapshot => ({
  ...outputsState(parts),
  ...layersState(parts),
  ...appState(parts),
  ...libraryState(parts),
  ...biblesState(parts),
});
