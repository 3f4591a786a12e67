import { open, stat } from 'node:fs/promises';
import { ReadableStream } from 'node:stream/web';
import { contentType } from '../../../shared/library/contentType.ts';
import { byteRange } from './byteRange.ts';

const CHUNK = 256 * 1024;

/** Answers a page, or a computer that follows this one, with a file or the part of it that the Range header asks for. */
export async function serveFile(path: string | null, rangeHeader: string | null): Promise<Response> {
  const file = path === null ? null : await stat(path).catch(() => null);
  if (path === null || !file?.isFile()) return new Response('Not found', { status: 404 });

  const { size } = file;
  const headers = new Headers({
    'Content-Type': contentType(path),
    'Accept-Ranges': 'bytes',
    'Access-Control-Allow-Origin': '*',
    'Access-Control-Expose-Headers': 'Content-Range, Content-Length, Accept-Ranges',
  });
  const range = byteRange(rangeHeader, size);
  if (range === 'unsatisfiable') {
    headers.set('Content-Range', `bytes */${size}`);
    return new Response(null, { status: 416, headers });
  }
  const { start, end } = range === 'all' ? { start: 0, end: size - 1 } : range;
  headers.set('Content-Length', String(end - start + 1));
  if (range !== 'all') headers.set('Content-Range', `bytes ${start}-${end}/${size}`);
  return new Response(size === 0 ? null : asStream(bytesOf(path, start, end)), { status: range === 'all' ? 200 : 206, headers });
}

/** Opens the file when the first byte is wanted, and closes it when the reader leaves, wherever he is. */
async function* bytesOf(path: string, start: number, end: number): AsyncGenerator<Uint8Array, void> {
  const file = await open(path);
  try {
    for (let at = start; at <= end; ) {
      const buffer = Buffer.allocUnsafe(Math.min(CHUNK, end - at + 1));
      const { bytesRead } = await file.read(buffer, 0, buffer.length, at);
      if (bytesRead === 0) throw new Error(`${path} became shorter while it was read`);
      yield buffer.subarray(0, bytesRead);
      at += bytesRead;
    }
  } finally {
    await file.close();
  }
}

/** Reads ahead of nobody. Left to make its own stream of the bytes, a response fails beyond all catching when a page leaves at their end. */
function asStream(bytes: AsyncGenerator<Uint8Array, void>): ReadableStream<Uint8Array> {
  return new ReadableStream(
    {
      async pull(controller) {
        const { done, value } = await bytes.next();
        if (done) controller.close();
        else controller.enqueue(value);
      },
      async cancel() {
        await bytes.return();
      },
    },
    { highWaterMark: 0 },
  );
}
