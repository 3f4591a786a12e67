import type { LiveSource } from '../../shared/video/liveSources.ts';

export interface VideoState {
  /** `message` says why it cannot be used. */
  ndi: { available: boolean; message: string | null };
  /** Pictures that come over the network. */
  liveInputs: LiveSource[];
}
