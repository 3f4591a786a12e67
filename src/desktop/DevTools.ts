import { type ChildProcess, spawn } from 'node:child_process';
import type { Readable, Writable } from 'node:stream';
import type { ProtocolMapping } from 'devtools-protocol/types/protocol-mapping.js';
import type { Off } from './desktop.ts';
import { eachMessage } from './eachMessage.ts';

type Commands = ProtocolMapping.Commands;
type Events = ProtocolMapping.Events;
type Params<M extends keyof Commands> = Commands[M]['paramsType'];
type Result<M extends keyof Commands> = Commands[M]['returnType'];

interface Reply {
  id: number;
  result?: unknown;
  error?: { message: string };
}
interface Notice {
  method: keyof Events;
  params: unknown;
  sessionId?: string;
}

export interface DevToolsNeeds {
  program: string;
  switches: string[];
  environment: Record<string, string>;
  /** Each line that the browser writes to its standard error. */
  onLine(line: string): void;
  /** Once, when the process is gone; every open call has failed before. */
  onEnd(exitCode: number | null): void;
}

/** One browser process and the pipe by which it is steered. */
export class DevTools {
  readonly #process: ChildProcess;
  readonly #toBrowser: Writable;
  readonly #waiting = new Map<number, { resolve(result: unknown): void; reject(error: Error): void }>();
  readonly #listeners = new Map<string, Set<(params: unknown) => void>>();
  #lastId = 0;
  #ended = false;

  constructor(needs: DevToolsNeeds) {
    this.#process = spawn(needs.program, ['--remote-debugging-pipe', ...needs.switches], {
      env: needs.environment,
      stdio: ['ignore', 'ignore', 'pipe', 'pipe', 'pipe'],
    });
    // biome-ignore lint/plugin: the two ends that `stdio` above asks for
    const [, , , toBrowser, fromBrowser] = this.#process.stdio as unknown as [null, null, Readable, Writable, Readable];
    this.#toBrowser = toBrowser;
    // A write that meets a dying browser is answered by its end.
    toBrowser.on('error', () => {});
    eachMessage(fromBrowser, '\0', (message) => this.#take(JSON.parse(message)));
    eachMessage(this.#process.stderr, '\n', needs.onLine);

    const end = (exitCode: number | null) => {
      if (this.#ended) return;
      this.#ended = true;
      for (const { reject } of this.#waiting.values()) reject(new Error('The browser has ended'));
      this.#waiting.clear();
      needs.onEnd(exitCode);
    };
    this.#process.on('error', () => end(null));
    this.#process.on('exit', end);
  }

  send<M extends keyof Commands>(method: M, params?: Params<M>[0], session?: string): Promise<Result<M>>;
  send(method: string, params: unknown = {}, session?: string): Promise<unknown> {
    if (this.#ended) return Promise.reject(new Error('The browser has ended'));
    const id = ++this.#lastId;
    this.#toBrowser.write(`${JSON.stringify({ id, method, params, sessionId: session })}\0`);
    return new Promise((resolve, reject) => this.#waiting.set(id, { resolve, reject }));
  }

  /** Events of one page's session, or of the browser itself. */
  on<E extends keyof Events>(event: E, session: string | undefined, listener: (about: Events[E][0]) => void): Off;
  on(event: string, session: string | undefined, listener: (about: never) => void): Off {
    const key = `${session ?? ''} ${event}`;
    const listeners = this.#listeners.get(key) ?? new Set();
    this.#listeners.set(key, listeners);
    // biome-ignore lint/plugin: the overload above ties the event to its parameters
    const take = listener as (about: unknown) => void;
    listeners.add(take);
    return () => listeners.delete(take);
  }

  kill(): void {
    this.#process.kill('SIGKILL');
  }

  /** Forgets the listeners of a session that has ended. */
  forget(session: string): void {
    for (const key of this.#listeners.keys()) if (key.startsWith(`${session} `)) this.#listeners.delete(key);
  }

  #take(message: Reply | Notice): void {
    if ('id' in message) {
      const call = this.#waiting.get(message.id);
      this.#waiting.delete(message.id);
      if (message.error) call?.reject(new Error(message.error.message));
      else call?.resolve(message.result);
      return;
    }
    for (const listener of this.#listeners.get(`${message.sessionId ?? ''} ${message.method}`) ?? []) listener(message.params);
  }
}
