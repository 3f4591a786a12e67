import type { ServerResponse } from 'node:http';
import { pipeline, Readable } from 'node:stream';
import type { ReadableStream } from 'node:stream/web';

/** Sends an answer to whoever asked a server for it, as fast as he reads. */
export function passOn(answer: Response, response: ServerResponse): void {
  response.statusCode = answer.status;
  for (const [name, value] of answer.headers) response.setHeader(name, value);
  if (!answer.body || response.req.method === 'HEAD') return void response.end();
  // biome-ignore lint/plugin: Node has two types for the same stream
  const body = Readable.fromWeb(answer.body as ReadableStream<Uint8Array>);
  // Who seeks in a film leaves in the middle, or before he is answered; the file behind the answer is closed with him.
  pipeline(body, response, () => {});
}
