import { once } from 'node:events';
import { createServer, type IncomingMessage, type RequestListener, type ServerResponse } from 'node:http';
import type { Duplex } from 'node:stream';
import { onTestFinished } from 'vitest';

export type Answer = [status: number, body: object | string, headers?: Record<string, string>];

export function answerWith(response: ServerResponse, [status, body, headers]: Answer): void {
  response.writeHead(status, { 'content-type': 'application/json', ...headers });
  response.end(typeof body === 'string' ? body : JSON.stringify(body));
}

/** Takes a request for a socket. */
type Upgrade = (request: IncomingMessage, stream: Duplex, head: Buffer) => void;

/** An outside service on this computer, until the test ends. It can go away, fall silent and come back, in the same place. */
export async function openService(answer: RequestListener, upgrade?: Upgrade) {
  const silent: ServerResponse[] = [];
  let mood: 'there' | 'away' | 'silent' = 'there';
  const server = createServer((request, response) => {
    if (mood === 'there') answer(request, response);
    else if (mood === 'away') request.destroy();
    else silent.push(response);
  }).listen(0, '127.0.0.1');
  const streams = new Set<Duplex>();
  if (upgrade) {
    server.on('upgrade', (request, stream, head) => {
      streams.add(stream);
      if (mood === 'there') upgrade(request, stream, head);
      else if (mood === 'away') stream.destroy();
    });
  }
  await once(server, 'listening');
  onTestFinished(() => {
    server.closeAllConnections();
    for (const stream of streams) stream.destroy();
    server.close();
  });
  const address = server.address();
  if (typeof address !== 'object' || !address) throw new Error('The stand-in does not listen');
  return {
    /** Without a slash at its end. */
    address: `http://127.0.0.1:${address.port}`,
    /** What it does with the next requests. */
    is(next: typeof mood) {
      mood = next;
    },
    /** Those that still wait for an answer. */
    waiting: () => silent.filter(({ destroyed }) => !destroyed).length,
  };
}
