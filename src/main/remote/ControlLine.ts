import type { Socket } from 'node:net';
import type { Clock } from '../base/clock.ts';
import type { Log } from '../base/log.ts';
import { Backlog } from './Backlog.ts';
import type { ClientsRepo } from './ClientsRepo.ts';
import type { ControlHub } from './ControlHub.ts';
import type { ActionRunner } from './makeActions.ts';
import type { PinGuard } from './PinGuard.ts';
import { tcpCommand } from './tcpCommand.ts';

/** Characters that wait for the end of their line. */
const MOST_PENDING = 65_536;
/** A stranger has so long to say who he is. */
const STRANGER_MS = 60_000;
/** Bytes that may wait for him; there may be many of his kind. */
const STRANGERS_ANSWERS = 64 * 1024;

export interface ControlLineNeeds {
  clock: Clock;
  log: Pick<Log, 'error'>;
  hub: ControlHub;
  clients: ClientsRepo;
  guard: PinGuard;
  act: ActionRunner;
}

/** One TCP connection of a control app: a line in, a line out, one after the other. */
export class ControlLine {
  readonly #needs: ControlLineNeeds;
  readonly #socket: Socket;
  readonly #backlog: Backlog;
  /** The last line, as far as it has come. */
  #pending = '';
  #isStranger = true;
  /** Null for a stranger, and for whoever came in by the PIN alone. */
  #token: string | null = null;
  #unsubscribe: (() => void) | null = null;
  /** Not when the other side has left: what it said before is still done. */
  #isEnded = false;
  #work = Promise.resolve();

  constructor(needs: ControlLineNeeds, socket: Socket) {
    this.#needs = needs;
    this.#socket = socket;
    this.#backlog = new Backlog(socket);
    // The socket closes by itself.
    socket.on('error', () => {});
    socket.setNoDelay();
    const stopWaiting = needs.clock.after(STRANGER_MS, () => this.#isStranger && this.end());
    socket.on('close', () => {
      stopWaiting();
      this.#unsubscribe?.();
    });
    socket.setEncoding('utf8').on('data', (text: string) => {
      // Nothing more is taken in before this is answered: whoever reads no answers fills no memory.
      socket.pause();
      this.#work = this.#take(text)
        .catch((error) => needs.log.error('Answering a control app failed', error))
        .finally(() => socket.resume());
    });
    socket.on('end', () => this.#work.then(() => socket.end()));
  }

  /** At once when its device is not paired any more. Whoever came in by the PIN alone stays. */
  endIfRemoved(): boolean {
    if (this.#token === null || this.#needs.clients.check(this.#token)) return false;
    this.end();
    return true;
  }

  end(): void {
    this.#isEnded = true;
    this.#socket.destroy();
  }

  async #take(text: string): Promise<void> {
    const lines = (this.#pending + text).split('\n');
    this.#pending = lines.pop() ?? '';
    if (this.#pending.length > MOST_PENDING) return this.end();
    for (const line of lines.map((untrimmed) => untrimmed.trim()).filter(Boolean)) {
      if (this.#isEnded || this.endIfRemoved()) return;
      this.#write(this.#isStranger ? this.#authenticate(line) : await this.#command(line));
      await this.#backlog.room(this.#isStranger ? STRANGERS_ANSWERS : undefined);
      // Thousands of lines that come at once do not hold up the show.
      await new Promise(setImmediate);
    }
  }

  #authenticate(line: string): string {
    const { clients, guard } = this.#needs;
    const [verb = '', word = ''] = line.split(/\s+/);
    const way = verb.toUpperCase();
    if (way === 'AUTH' && clients.check(word)) {
      this.#token = word;
      this.#isStranger = false;
    }
    if (way === 'PIN') {
      const address = this.#socket.remoteAddress ?? '?';
      const found = guard.check(address, word);
      // Who goes on guessing stays blocked.
      if (found === 'blocked') guard.miss(address);
      this.#isStranger = found !== 'right';
    }
    return this.#isStranger ? 'ERR Send AUTH <token> or PIN <pin> first' : 'OK';
  }

  #command(line: string): Promise<string> {
    const { act, hub } = this.#needs;
    return tcpCommand(line, {
      act: (action, args) => act('controlApp', action, args),
      state: () => hub.state(),
      subscribe: () => {
        this.#unsubscribe ??= hub.subscribe(() => this.#backlog.tell(this.#tellState));
      },
    });
  }

  readonly #tellState = () => this.#write(`STATE ${this.#needs.hub.state()}`);

  #write(line: string): void {
    if (this.#socket.writable) this.#socket.write(`${line}\r\n`);
  }
}
