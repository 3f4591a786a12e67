import type { WebSocket } from 'ws';
import { onceAMinute } from '../../../bridge/pageErrors.ts';
import type { Clock, Stop } from '../../base/clock.ts';
import { reasonOf } from '../../base/reasonOf.ts';
import { PictureWatcher } from '../PictureWatcher.ts';
import type { NdiInputNews, NdiView } from './inputOrders.ts';
import type { NdiFinder } from './NdiFinder.ts';
import { NdiInput } from './NdiInput.ts';
import type { NdiReceiver } from './NdiReceiver.ts';

const CAPTURE_MS = 8;
const IDLE_CLOSE_MS = 5000;
const SCAN_MS = 2000;

export interface NdiInputHostNeeds {
  clock: Clock;
  /** Once. */
  openFinder(): Pick<NdiFinder, 'sources' | 'close'>;
  /** Also for a source that is not on the network: its pictures come when it is. */
  openReceiver(name: string): Pick<NdiReceiver, 'capture' | 'close'>;
  tell(news: NdiInputNews): void;
}

/** Which sources are on the network, and the pictures of those that somebody watches. */
export class NdiInputHost {
  readonly #needs: NdiInputHostNeeds;
  readonly #inputs = new Map<string, NdiInput>();
  readonly #logError: (line: string) => void;
  #finder: ReturnType<NdiInputHostNeeds['openFinder']> | null = null;
  #names = '';
  /** While there are inputs. */
  #stopPump: Stop | null = null;

  constructor(needs: NdiInputHostNeeds) {
    this.#needs = needs;
    // What fails with one picture may fail with each.
    this.#logError = onceAMinute(
      (line) => needs.tell({ kind: 'log', level: 'error', line }),
      () => needs.clock.now(),
    );
    try {
      this.#finder = needs.openFinder();
    } catch (error) {
      needs.tell({ kind: 'log', level: 'warn', line: `NDI sources unavailable: ${reasonOf(error)}` });
      return;
    }
    this.#scan();
    needs.clock.every(SCAN_MS, () => this.#scan());
  }

  show({ name, ...pace }: NdiView, socket: WebSocket): void {
    const input = this.#opened(name);
    // The page asks again a little later.
    if (!input) {
      socket.close();
      return;
    }
    const { clock } = this.#needs;
    const watcher = new PictureWatcher(socket, pace, clock);
    input.watch(watcher);
    socket.on('close', () => input.leave(watcher, clock.now()));
    this.#stopPump ??= clock.every(CAPTURE_MS, () => this.#pump());
  }

  end(): void {
    this.#stopPump?.();
    for (const input of this.#inputs.values()) input.close();
    this.#finder?.close();
  }

  #scan(): void {
    const names = this.#finder?.sources().map(({ name }) => name) ?? [];
    names.sort();
    if (names.join('\n') === this.#names) return;
    this.#names = names.join('\n');
    this.#needs.tell({ kind: 'sources', names });
  }

  #opened(name: string): NdiInput | null {
    const known = this.#inputs.get(name);
    if (known) return known;
    try {
      const input = new NdiInput(this.#needs.openReceiver(name));
      this.#inputs.set(name, input);
      this.#logInfo(`NDI input "${name}" connected`);
      return input;
    } catch (error) {
      this.#logError(`NDI input "${name}": ${reasonOf(error)}`);
      return null;
    }
  }

  #pump(): void {
    const now = this.#needs.clock.now();
    for (const [name, input] of this.#inputs) {
      if (input.idleSince === null) this.#passOn(name, input);
      else if (now - input.idleSince > IDLE_CLOSE_MS) {
        input.close();
        this.#inputs.delete(name);
        this.#logInfo(`NDI input "${name}" closed after ${input.frames} frames`);
      }
    }
    if (this.#inputs.size > 0) return;
    this.#stopPump?.();
    this.#stopPump = null;
  }

  #passOn(name: string, input: NdiInput): void {
    try {
      const frame = input.pump();
      if (frame && input.frames === 1) this.#logInfo(`NDI input "${name}": first frame ${frame.width}×${frame.height} ${frame.fourCC}`);
    } catch (error) {
      this.#logError(`NDI input "${name}": ${reasonOf(error)}`);
    }
  }

  #logInfo(line: string): void {
    this.#needs.tell({ kind: 'log', level: 'info', line });
  }
}
