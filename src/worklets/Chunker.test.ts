/*
 * Cuts a rising ramp of 16,000 samples into blocks and expects ten chunks that join to the same
 * ramp.
 */
import { expect, test } from 'vitest';
import { Chunker } from './Chunker.ts';

test.each([[128], [441], [1600], [5000]])('sound in blocks of %i samples goes on in whole chunks, with none lost', (length) => {
  const chunks: Float32Array[] = [];
  const chunker = new Chunker(1600, (chunk) => chunks.push(chunk));
  // Each sample is its own index, so a lost or swapped one shows.
  const sound = Float32Array.from({ length: 16_000 }, (_, index) => index);
  for (let at = 0; at < sound.length; at += length) chunker.take(sound.subarray(at, at + length));
  expect(chunks.map((chunk) => chunk.length)).toEqual(Array(10).fill(1600));
  expect(chunks.flatMap((chunk) => [...chunk])).toEqual([...sound]);
});
