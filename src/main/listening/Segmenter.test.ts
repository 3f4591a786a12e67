/*
 * Feeds made-up sound to a `Segmenter` and compares the pieces it offers. Sounds are written as
 * letters, one for each chunk, except where a gap in time is needed. A steady d (0.03) stays below
 * three times its own level, while z (0.25) stands out over it.
 */
import { expect, test } from 'vitest';
import { AUDIO_CHUNK } from '../../shared/listening/microphone.ts';
import { Segmenter, type SpeechPiece } from './Segmenter.ts';

/** What is cut from a sound: a letter for each 100 ms, from a (quiet) to z (loud). */
function cut(sound: string) {
  const pieces: SpeechPiece[] = [];
  const segmenter = new Segmenter((piece) => pieces.push(piece));
  for (const [index, letter] of [...sound].entries()) {
    const level = (letter.charCodeAt(0) - 97) / 100;
    segmenter.push(new Float32Array(AUDIO_CHUNK).fill(level), (index + 1) * 100);
  }
  return pieces.map(({ id, final, pcm, startedAt, endedAt }) => ({ id, final, ms: pcm.length / 16, startedAt, endedAt }));
}

const PAUSE = 'aaaaaa';

test('a piece begins with what came right before its first word, and ends with a little of the pause after it', () => {
  // The second loud chunk ends at 1000 with four chunks held, so the piece starts at 600. The
  // partial follows 500 ms later. Six quiet chunks end the piece at 2000, and two of them are
  // kept: 1600.
  expect(cut(`aaaaaaaaz${'z'.repeat(5)}${PAUSE}`)).toEqual([
    { id: 1, final: false, ms: 900, startedAt: 600, endedAt: 1500 },
    { id: 1, final: true, ms: 1000, startedAt: 600, endedAt: 1600 },
  ]);
});

test.each([
  ['silence', 'a'.repeat(100), 0],
  ['a cough', `${'a'.repeat(20)}z${'a'.repeat(20)}`, 0],
  ['a fan, after four seconds', 'd'.repeat(100), 0],
  ['speech over a fan', `${'d'.repeat(40)}zzzdzz${'d'.repeat(6)}`, 1],
  ['a preacher without a pause', `aa${'zzzzzzzzza'.repeat(13)}`, 1],
])('%s gives as many sentences as were said', (_what, sound, count) => {
  expect(cut(sound).filter(({ final }) => final)).toHaveLength(count);
});

test('speech that never pauses is cut after twelve seconds, and one that was cut off by a dead microphone ends before the next', () => {
  // The 12 chunks after the cut begin a second piece, but no pause ends it, so it gives no final.
  const [cutOff] = cut(`aa${'zzzzzzzzza'.repeat(13)}`).filter(({ final }) => final);
  expect(cutOff).toMatchObject({ ms: 12_000, startedAt: 0, endedAt: 12_000 });

  const pieces: SpeechPiece[] = [];
  const segmenter = new Segmenter((piece) => pieces.push(piece));
  const voice = (from: number) => {
    // The silent first chunk sets the level of the room: 0.2 from the start would be taken for a
    // fan.
    for (let at = from; at < from + 400; at += 100) segmenter.push(new Float32Array(AUDIO_CHUNK).fill(at === from ? 0 : 0.2), at);
  };
  voice(1000);
  voice(60_000);
  expect(pieces).toMatchObject([{ id: 1, final: true, startedAt: 900, endedAt: 1300 }]);
});
