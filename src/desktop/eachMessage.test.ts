/*
 * Feeds a stream text cut in awkward places and compares the messages taken from it.
 */
import { PassThrough, Readable } from 'node:stream';
import { finished } from 'node:stream/promises';
import { expect, test } from 'vitest';
import { eachMessage } from './eachMessage.ts';

// What follows the last `\0` stays unfinished: `{"id":3}` is never taken, so four messages are
// expected, the empty one between `\0\0` among them.
test('messages are whole wherever their pieces begin, and a picture of 4 MB holds nobody up', async () => {
  const stream = new PassThrough();
  const taken: string[] = [];
  eachMessage(stream, '\0', (message) => taken.push(message));
  const picture = Array.from({ length: 1024 }, () => 'x'.repeat(4096));
  const pieces = ['{"id":1}\0{"i', 'd":2}', '\0\0', ...picture, '\0{"id":3}'];
  await finished(Readable.from(pieces).pipe(stream));
  expect(taken.map((message) => message.slice(0, 8))).toEqual(['{"id":1}', '{"id":2}', '', 'xxxxxxxx']);
  expect(taken[3]).toHaveLength(1024 * 4096);
});
