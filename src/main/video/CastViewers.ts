import { IPC } from '../../bridge/channels.ts';
import type { Off, Page } from '../../desktop/desktop.ts';
import type { CastSignal, PeerSignal } from '../../shared/video/castSignal.ts';

/** The pages that show what one device casts. Each view in them has an id of its own. */
export class CastViewers {
  readonly #castId: string;
  readonly #tell: (signal: CastSignal) => void;
  readonly #viewers = new Map<string, { page: Page; join: CastSignal; stopWatching: Off }>();

  /** `tell` reaches the device. */
  constructor(castId: string, tell: (signal: CastSignal) => void) {
    this.#castId = castId;
    this.#tell = tell;
  }

  /** From a page to the device. */
  take(page: Page, signal: CastSignal): void {
    const { viewerId, join, leave } = signal;
    if (leave) {
      this.#leave(viewerId);
      return;
    }
    if (join) {
      this.#forget(viewerId);
      this.#viewers.set(viewerId, { page, join: signal, stopWatching: page.on('left', () => this.#leave(viewerId)) });
    }
    if (this.#viewers.get(viewerId)?.page === page) this.#tell(signal);
  }

  /** From the device to the page that has this view. */
  answer(viewerId: string, { description, candidate }: PeerSignal): void {
    const signal: CastSignal = { to: this.#castId, viewerId };
    if (description) signal.description = description;
    if (candidate !== undefined) signal.candidate = candidate;
    this.#viewers.get(viewerId)?.page.send(IPC.castSignal, signal);
  }

  /** Whoever casts has begun anew, and knows no viewer. */
  joinAgain(): void {
    for (const { join } of this.#viewers.values()) this.#tell(join);
  }

  /** The device has gone. */
  end(): void {
    for (const viewerId of [...this.#viewers.keys()]) this.#forget(viewerId);
  }

  #leave(viewerId: string): void {
    this.#forget(viewerId);
    this.#tell({ to: this.#castId, viewerId, leave: true });
  }

  #forget(viewerId: string): void {
    this.#viewers.get(viewerId)?.stopWatching();
    this.#viewers.delete(viewerId);
  }
}
