import { randomUUID } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import { Socket } from 'node:net';
import type { Duplex } from 'node:stream';
import type { AskedSocket, Page } from './desktop.ts';

/** A page that does not come for its pictures in this time has gone or asks again. */
const COMES_WITHIN_MS = 10_000;

/** Lets pages open sockets for pictures: each with a token that was made for this page, once. */
export class PictureSockets {
  readonly #expected = new Map<string, { origin: string; take(asked: AskedSocket): void }>();

  readonly expect = (page: Page, take: (asked: AskedSocket) => void): string => {
    const token = randomUUID();
    this.#expected.set(token, { origin: new URL(page.address).origin, take });
    setTimeout(() => this.#expected.delete(token), COMES_WITHIN_MS).unref();
    return token;
  };

  readonly take = ({ url, headers }: IncomingMessage, socket: Duplex): void => {
    const token = url?.split('?')[1] ?? '';
    const expected = this.#expected.get(token);
    this.#expected.delete(token);
    if (expected && headers.origin === expected.origin && socket instanceof Socket) expected.take({ socket, headers });
    else socket.end('HTTP/1.1 403 Forbidden\r\n\r\n');
  };
}
