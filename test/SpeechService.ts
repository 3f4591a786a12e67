import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { WebSocketServer } from 'ws';
import { type Hears, SpeechLine } from './SpeechLine.ts';

/** Cloud speech, to which the program streams its sound. */
export class SpeechService {
  /** In their order, also those that are over. */
  readonly lines: SpeechLine[] = [];
  /** The status with which it refuses to listen. */
  refusal: number | null = null;
  /** Without it a test says what was understood. */
  hears: Hears | null = null;
  readonly #sockets = new WebSocketServer({ noServer: true });
  readonly #knows: (authorization: string) => boolean;

  constructor(knows: (authorization: string) => boolean) {
    this.#knows = knows;
  }

  /** Takes a request for a connection. */
  readonly upgrade = (request: IncomingMessage, stream: Duplex, head: Buffer): void => {
    const { url = '', headers } = request;
    const { authorization = '' } = headers;
    const address = new URL(url, 'http://localhost');
    const refusal = this.refusal ?? (address.pathname !== '/v1/listen' ? 404 : this.#knows(authorization) ? null : 401);
    if (refusal !== null) {
      stream.end(`HTTP/1.1 ${refusal} Refused\r\nContent-Length: 0\r\nConnection: close\r\n\r\n`);
      return;
    }
    this.#sockets.handleUpgrade(request, stream, head, (socket) => this.lines.push(new SpeechLine(socket, authorization, this.hears)));
  };

  /** The newest connection. */
  get line(): SpeechLine {
    const line = this.lines.at(-1);
    if (!line) throw new Error('Nobody has connected');
    return line;
  }
}
