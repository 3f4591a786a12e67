import { failure, mainT, SaidError, sayError } from '../../../i18n/said.ts';
import { findNdiLibrary, type SystemProbe } from './findNdiLibrary.ts';
import { bind, type NdiBinding } from './NdiBinding.ts';

export interface NdiAvailability {
  available: boolean;
  version: string | null;
  /** In the operator's language of this moment; null while it is available. */
  reason: string | null;
}

type Opened = { binding: NdiBinding } | { failure: SaidError };

/** Looks for the library and loads it. */
export function openNdi(probe: SystemProbe): Opened {
  const path = findNdiLibrary(probe);
  if (!path) return { failure: failure('broadcastMain.ndiMissing') };
  try {
    return { binding: bind(path) };
  } catch (error) {
    return { failure: new SaidError((t) => t('broadcastMain.ndiUnusable', { path, reason: sayError(error, t) })) };
  }
}

/** The library of this process: loaded when it is first needed, once, whether that works or not. */
export class NdiRuntime {
  readonly #probe: SystemProbe;
  #opened: Opened | null = null;

  constructor(probe: SystemProbe) {
    this.#probe = probe;
  }

  ndiStatus(): NdiAvailability {
    const opened = this.#open();
    if ('binding' in opened) return { available: true, version: opened.binding.version, reason: null };
    return { available: false, version: null, reason: opened.failure.say(mainT()) };
  }

  /** Fails with the reason why there is none. */
  requireNdi(): NdiBinding {
    const opened = this.#open();
    if ('failure' in opened) throw new SaidError(opened.failure.say);
    return opened.binding;
  }

  /** When everything that was made with the library is closed. */
  shutdownNdi(): void {
    if (!this.#opened || 'failure' in this.#opened) return;
    this.#opened.binding.destroy();
    this.#opened = null;
  }

  #open(): Opened {
    this.#opened ??= openNdi(this.#probe);
    return this.#opened;
  }
}
