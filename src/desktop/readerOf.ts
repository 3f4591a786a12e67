import type { Readable } from 'node:stream';

/** Reads a stream in pieces of exactly the size that is asked for, each after the one before. */
export function readerOf(stream: Readable): (size: number) => Promise<Buffer> {
  const chunks = stream[Symbol.asyncIterator]();
  let rest = Buffer.alloc(0);
  return async (size) => {
    while (rest.length < size) {
      const { value, done } = await chunks.next();
      if (done) throw new Error('There is nothing more to read');
      rest = Buffer.concat([rest, value]);
    }
    const piece = rest.subarray(0, size);
    rest = rest.subarray(size);
    return piece;
  };
}
