/*
 * Turns messages into frames and, where they hold arrays, back again.
 */
import { expect, test } from 'vitest';
import { fromFrame, toFrame } from './frames.ts';

test('pictures and sound pieces arrive as they were sent, beside plain values', () => {
  // This view begins one byte into its data, so its offset must be respected. The message holds it
  // twice and it is written twice: at 0 and 12, with the eight bytes of sound at 4.
  const picture = Buffer.from([1, 2, 3, 4, 5]).subarray(1);
  const sound = new Float32Array([0.5, -1]);
  const message = ['media.probed', { thumbnail: picture, width: 3, title: 'Ému' }, [sound, picture], null];
  const frame = toFrame(message);
  if (typeof frame === 'string') throw new Error('The arrays were written as text');
  expect(fromFrame(new Uint8Array(frame).buffer)).toEqual([
    ...message.slice(0, 1),
    { ...Object(message[1]), thumbnail: new Uint8Array(picture) },
    [sound, new Uint8Array(picture)],
    null,
  ]);
});

test('a message without them is readable text', () => {
  expect(toFrame(['orv:call', 1, { a: null }])).toBe('["orv:call",1,{"a":null}]');
});
