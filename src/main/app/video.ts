import type { VideoState } from '../../bridge/state/video.ts';
import type { Slices } from '../../bridge/state.ts';
import { absentCalls } from './absentCalls.ts';

export const videoState: Slices<VideoState> = {
  ndi: () => ({ available: false, message: null }),
  liveInputs: () => [],
};

export const absentVideoCalls = absentCalls('browser.label', 'browser', 'navigate back forward reload stop zoom');
