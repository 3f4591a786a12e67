/*
 * Answers the video state from its three sources, each read at the moment its slice is called.
 */
import type { VideoState } from '../../bridge/state/video.ts';
import type { Slices } from '../../bridge/state.ts';
import type { Parts } from './parts.ts';

export const videoState = ({ webPages, ndi, liveInputs }: Parts): Slices<VideoState> => ({
  browser: () => webPages.state,
  ndi: () => ndi.status(),
  liveInputs: () => liveInputs.list(),
});
