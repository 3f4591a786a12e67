import type { Readable } from 'node:stream';

/** Takes a text apart that comes in pieces of any size. Each is looked at once, however long its message becomes: one may hold a picture. */
export function eachMessage(stream: Readable | null, end: string, take: (message: string) => void): void {
  const begun: string[] = [];
  stream?.setEncoding('utf8').on('data', (piece: string) => {
    const [rest = '', ...next] = piece.split(end);
    begun.push(rest);
    for (const start of next) {
      take(begun.join(''));
      begun.splice(0, begun.length, start);
    }
  });
}
