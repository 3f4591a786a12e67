import { randomBytes } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join, sep } from 'node:path';
import type { Duplex } from 'node:stream';
import type { PageFile } from './desktop.ts';
import { FILE_TYPES } from './fileTypes.ts';
import { passOn } from './passOn.ts';

/** Media come from several names, because the browser opens only six connections to one and half-loaded videos keep theirs. */
export const MEDIA_NAMES = ['m0', 'm1', 'm2', 'm3', 'm4', 'm5', 'm6', 'm7'];
const OWN_NAMES = /^(studio|ask|m[0-7]|[wo]-[a-z0-9-]+)\.localhost$/;

/** What the first window shows until the studio is asked for. It has no key, for its address stands on the browser's command line. */
const DARK_PAGE =
  '<!doctype html><html lang="en" style="background:#0f0f12"><meta name="color-scheme" content="dark"><title>Orvella</title></html>';

type TakeSocket = (request: IncomingMessage, socket: Duplex, head: Buffer) => void;
export type MediaAnswer = (url: string, range: string | null) => Promise<Response>;

/**
 * Serves the program's own pages and the library's media to them, and to nobody else: each page has a name of its own, and every path
 * begins with a key that is made for this run.
 */
export class PageServer {
  readonly #folders: { pages: string; shell: string };
  readonly #server = createServer((request, response) => void this.#answer(request, response));
  readonly #key = randomBytes(16).toString('hex');
  readonly #sockets = new Map<string, TakeSocket>();
  #media: MediaAnswer = async () => new Response(null, { status: 404 });

  constructor(folders: { pages: string; shell: string }) {
    this.#folders = folders;
    // A page may think long before it asks for the next piece of a film.
    this.#server.keepAliveTimeout = 60_000;
    this.#server.on('upgrade', (request, socket, head) => {
      const take = OWN_NAMES.test(request.headers.host ?? '') && this.#sockets.get(this.#path(request) ?? '');
      if (take) take(request, socket, head);
      else socket.end('HTTP/1.1 403 Forbidden\r\n\r\n');
    });
  }

  get key(): string {
    return this.#key;
  }

  get port(): number {
    // biome-ignore lint/plugin: it listens on a port, not on a local socket
    return (this.#server.address() as AddressInfo).port;
  }

  listen(): Promise<void> {
    return new Promise((resolve, reject) => this.#server.once('error', reject).listen(0, '127.0.0.1', resolve));
  }

  close(): void {
    this.#server.close();
    this.#server.closeAllConnections();
  }

  /** `name` is the first part of the host: a site, and so a process of the browser, of its own. */
  address(name: string, page: PageFile): string {
    const query = new URLSearchParams(page.query).toString();
    return `http://${name}.localhost/${this.#key}/${page.file}${query && `?${query}`}`;
  }

  serveMedia(answer: MediaAnswer): void {
    this.#media = answer;
  }

  /** Sockets that ask for `path` under this run's key. */
  onSocket(path: string, take: TakeSocket): void {
    this.#sockets.set(path, take);
  }

  /** The path below this run's key; null for everybody who does not know it. */
  #path(request: IncomingMessage): string | null {
    const path = request.url?.replace(/[?#].*$/, '') ?? '';
    return path.startsWith(`/${this.#key}/`) ? path.slice(this.#key.length + 2) : null;
  }

  async #answer(request: IncomingMessage, response: ServerResponse): Promise<void> {
    response.setHeader('Referrer-Policy', 'no-referrer');
    response.setHeader('Cache-Control', 'no-store');
    response.setHeader('X-Content-Type-Options', 'nosniff');
    if (!OWN_NAMES.test(request.headers.host ?? '')) return finish(response, 403);
    const path = this.#path(request);
    if (path === null) {
      return request.url === '/' ? finish(response, 200, FILE_TYPES['.html'], DARK_PAGE) : finish(response, 404);
    }
    if (request.method !== 'GET' && request.method !== 'HEAD') return finish(response, 405);
    if (path.startsWith('media/')) return this.#answerMedia(path.slice('media/'.length), request, response);
    return this.#answerFile(path, response);
  }

  async #answerFile(path: string, response: ServerResponse): Promise<void> {
    const inShell = path.startsWith('shell/');
    const folder = inShell ? this.#folders.shell : this.#folders.pages;
    const file = join(folder, inShell ? path.slice('shell/'.length) : path);
    if (!file.startsWith(folder + sep)) return finish(response, 404);
    const type = FILE_TYPES[extname(file)];
    try {
      const content = await readFile(file);
      if (extname(file) !== '.html') return finish(response, 200, type, content);
      // In a page's security policy the library's scheme stands for the names that serve it.
      const names = MEDIA_NAMES.map((name) => `http://${name}.localhost`).join(' ');
      return finish(response, 200, type, content.toString().replaceAll('orv-media:', names));
    } catch {
      return finish(response, 404);
    }
  }

  async #answerMedia(path: string, request: IncomingMessage, response: ServerResponse): Promise<void> {
    // The key keeps strangers out, so any of our pages may read the samples of a picture or a sound.
    response.setHeader('Access-Control-Allow-Origin', '*');
    const answer = await this.#media(`orv-media://${path}`, request.headers.range ?? null).catch(() => new Response(null, { status: 500 }));
    passOn(answer, response);
  }
}

function finish(response: ServerResponse, status: number, type?: string, content?: string | Buffer): void {
  response.statusCode = status;
  if (type) response.setHeader('Content-Type', type);
  response.end(content);
}
