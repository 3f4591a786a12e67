import type { BrowserState } from '../../shared/video/browserState.ts';
import type { LiveSource } from '../../shared/video/liveSources.ts';

export interface VideoState {
  /** Null while there is no web page on Live. */
  browser: BrowserState | null;
  /** `message` says why it cannot be used. */
  ndi: { available: boolean; message: string | null };
  /** Pictures that come over the network. */
  liveInputs: LiveSource[];
}
