import type { VideoState } from '../../bridge/state/video.ts';
import { absentCalls } from './absentCalls.ts';

export const videoState: VideoState = { ndi: { available: false, message: null }, liveInputs: [] };

export const absentVideoCalls = absentCalls('browser.label', 'browser', 'navigate back forward reload stop zoom');
