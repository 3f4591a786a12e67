import { SaidError } from '../../../i18n/said.ts';
import { bind, type NdiBinding } from './NdiBinding.ts';
import { unusableNdi } from './unusableNdi.ts';

/** The library as this process uses it: loaded when it is first needed, once, whether that works or not. */
export class NdiRuntime {
  readonly #path: string;
  #opened: NdiBinding | SaidError | null = null;

  constructor(path: string) {
    this.#path = path;
  }

  /** Fails with the reason why it cannot be used. */
  requireNdi(): NdiBinding {
    this.#opened ??= this.#open();
    if (this.#opened instanceof SaidError) throw new SaidError(this.#opened.say);
    return this.#opened;
  }

  /** When everything that was made with the library is closed. */
  shutdownNdi(): void {
    if (!this.#opened || this.#opened instanceof SaidError) return;
    this.#opened.destroy();
    this.#opened = null;
  }

  #open(): NdiBinding | SaidError {
    try {
      return bind(this.#path);
    } catch (error) {
      return unusableNdi(this.#path, error);
    }
  }
}
