import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { type WebSocket, WebSocketServer } from 'ws';
import type { Off, Page } from './desktop.ts';
import { fromFrame, type ToPage, toFrame } from './frames.ts';

/** Between a page's socket and the browser's word that this page has it. */
const KNOWN_WITHIN_MS = 2000;

type Answer = (from: Page, ...args: unknown[]) => unknown;
type Take = (from: Page, ...args: unknown[]) => void;

export interface PageSocketsNeeds {
  logError(line: string): void;
}

/** The messages of pages. Who sends is known by the socket: each belongs to the page whose start script made its token. */
export class PageSockets {
  readonly #needs: PageSocketsNeeds;
  readonly #server = new WebSocketServer({ noServer: true, perMessageDeflate: false, maxPayload: 256 * 1024 * 1024 });
  readonly #tokens = new Map<string, Page>();
  /** Sockets that were faster than the word about their token. */
  readonly #early = new Map<string, (page: Page) => void>();
  readonly #sockets = new Map<Page, WebSocket>();
  readonly #answers = new Map<string, Answer>();
  readonly #takers = new Map<string, Take>();

  constructor(needs: PageSocketsNeeds) {
    this.#needs = needs;
  }

  onCall(channel: string, answer: Answer): Off {
    this.#answers.set(channel, answer);
    return () => this.#answers.delete(channel);
  }

  onMessage(channel: string, take: Take): Off {
    this.#takers.set(channel, take);
    return () => this.#takers.delete(channel);
  }

  send(page: Page, channel: string, values: unknown[]): void {
    const socket = this.#sockets.get(page);
    if (socket) post(socket, ['push', channel, values]);
  }

  /** The page told this token through the browser; it opens one socket with it, once. */
  expect(token: string, page: Page): void {
    // A page that loads again has a new script; nothing of the old one is taken any more.
    this.drop(page);
    const early = this.#early.get(token);
    if (early) early(page);
    else this.#tokens.set(token, page);
  }

  /** The page looks well, but can neither ask nor hear: whoever guards it loads it anew. */
  lose(page: Page): void {
    this.#needs.logError(`The socket of ${page.address} has closed; ending the page`);
    page.end();
  }

  drop(page: Page): void {
    this.#sockets.get(page)?.terminate();
    this.#sockets.delete(page);
    for (const [token, owner] of this.#tokens) if (owner === page) this.#tokens.delete(token);
  }

  async take(request: IncomingMessage, socket: Duplex, head: Buffer): Promise<void> {
    const token = request.url?.split('?')[1] ?? '';
    const page = this.#tokens.get(token) ?? (await this.#lateWord(token));
    this.#tokens.delete(token);
    const origin = page && new URL(page.address).origin;
    if (!page || request.headers.origin !== origin) return void socket.end('HTTP/1.1 403 Forbidden\r\n\r\n');
    this.#server.handleUpgrade(request, socket, head, (opened) => this.#join(page, opened));
  }

  #lateWord(token: string): Promise<Page | null> {
    return new Promise((resolve) => {
      const done = (page: Page | null) => {
        clearTimeout(timer);
        this.#early.delete(token);
        resolve(page);
      };
      const timer = setTimeout(done, KNOWN_WITHIN_MS, null);
      this.#early.set(token, done);
    });
  }

  #join(page: Page, socket: WebSocket): void {
    this.#sockets.set(page, socket);
    socket.binaryType = 'arraybuffer';
    socket.on('error', () => socket.terminate());
    socket.on('close', () => {
      if (this.#sockets.get(page) === socket) this.#sockets.delete(page);
    });
    socket.on('message', (data: ArrayBuffer, isBinary) => {
      const message = read(isBinary ? data : new TextDecoder().decode(data));
      if (message === null) return socket.terminate();
      const { call, channel, args } = message;
      if (call === null) this.#tell(page, channel, args);
      else void this.#answer(page, channel, args).then((answer) => post(socket, ['answer', call, ...answer]));
    });
  }

  /** A socket whose listener fails hears nothing any more, and its page would be deaf to the program. */
  #tell(page: Page, channel: string, args: unknown[]): void {
    try {
      this.#takers.get(channel)?.(page, ...args);
    } catch (error) {
      this.#needs.logError(`${channel} failed: ${error instanceof Error ? (error.stack ?? error.message) : String(error)}`);
    }
  }

  async #answer(page: Page, channel: string, args: unknown[]): Promise<['done' | 'failed', unknown]> {
    const answer = this.#answers.get(channel);
    if (!answer) return ['failed', `Nobody answers ${channel}`];
    try {
      return ['done', await answer(page, ...args)];
    } catch (error) {
      return ['failed', error instanceof Error ? error.message : String(error)];
    }
  }
}

const post = (socket: WebSocket, message: ToPage) => socket.send(toFrame(message));

/** A call has a number, by which its answer finds the way back. */
function read(data: string | ArrayBuffer): { call: number | null; channel: string; args: unknown[] } | null {
  try {
    const message = fromFrame(data);
    if (!Array.isArray(message)) return null;
    const [call, channel, args] = message;
    const known = (call === null || typeof call === 'number') && typeof channel === 'string' && Array.isArray(args);
    return known ? { call, channel, args } : null;
  } catch {
    return null;
  }
}
