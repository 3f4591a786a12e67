import { failure } from '../../../i18n/said.ts';
import type { Address, NdiBinding, NdiSource } from './NdiBinding.ts';

/** The sources on the network, those of this computer among them. */
export class NdiFinder {
  readonly #ndi: NdiBinding;
  #handle: Address | null;

  constructor(ndi: NdiBinding) {
    this.#ndi = ndi;
    this.#handle = ndi.findCreate(true);
    if (this.#handle === null) throw failure('broadcastMain.ndiFinderFailed');
  }

  /** Those that were seen so far. With a time-out it first blocks until they change. */
  sources(timeoutMs = 0): NdiSource[] {
    if (this.#handle === null) throw new Error('This NDI source list is closed.');
    if (timeoutMs > 0) this.#ndi.findWaitForSources(this.#handle, Math.round(timeoutMs));
    return this.#ndi.findCurrentSources(this.#handle);
  }

  /** May be called again. */
  close(): void {
    if (this.#handle === null) return;
    this.#ndi.findDestroy(this.#handle);
    this.#handle = null;
  }
}
