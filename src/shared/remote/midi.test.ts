/*
 * Checks both directions of MIDI: bytes to a message, a message against an incoming cue, and an
 * outgoing cue to bytes. Cues are made by `cleanMidiMappings`, so they carry its defaults for the
 * fields that a test leaves out.
 */
import { expect, test } from 'vitest';
import { cleanMidiMappings } from '../library/midiMappings.ts';
import { encodeOut, matchesIn, parseMidi } from './midi.ts';

// Data bytes keep only their low seven bits: 0xbc is read as 0x3c, which is 60. The low half of
// the status plus one is the channel, so 0xb5 is channel 6.
test.each([
  [[0x90, 0x3c, 0x64], { message: 'note', channel: 1, number: 60, value: 100 }],
  [[0x90, 0xbc, 0xe4], { message: 'note', channel: 1, number: 60, value: 100 }],
  [[0xb5, 0x07, 0x00], { message: 'cc', channel: 6, number: 7, value: 0 }],
  [[0xc2, 0x04], { message: 'program', channel: 3, number: 4, value: 127 }],
  [[0x90, 0x3c, 0x00], null],
  [[0x80, 0x3c, 0x40], null],
  [[0xf8], null],
  [[], null],
])('a device that sends %j says %j', (bytes, said) => {
  expect(parseMidi(Uint8Array.from(bytes))).toEqual(said);
});

const cue = (given: object) => {
  const [made] = cleanMidiMappings([{ action: 'next', number: 7, ...given }]);
  if (!made) throw new Error('The cue would do nothing');
  return made;
};

test('a fader runs its cue each time that it is pushed past the middle, and not while it stays there', () => {
  const fader = cue({ message: 'cc' });
  let before: number | undefined;
  // 70 runs after 0, 80 does not after 70, and 64 runs again because 30 went below the middle.
  const runsAt = [0, 70, 80, 30, 64].filter((value) => {
    const runs = matchesIn(fader, { message: 'cc', channel: 1, number: 7, value }, before);
    before = value;
    return runs;
  });
  expect(runsAt).toEqual([70, 64]);
  // Without an earlier value the fader counts as having been at 0.
  expect(matchesIn(fader, { message: 'cc', channel: 1, number: 7, value: 100 })).toBe(true);
});

test('a cue hears its own channel, or all of them', () => {
  const heardBy = (channel: number) =>
    [3, 5].filter((from) => matchesIn(cue({ channel }), { message: 'note', channel: from, number: 7, value: 1 }));
  expect([heardBy(0), heardBy(5)]).toEqual([[3, 5], [5]]);
});

// Channel 0 is sent as channel 1, and a note's value 0 is raised to 1, since a note struck with 0
// means release.
test.each([
  [
    { message: 'note', channel: 0, value: 0 },
    [
      [0x90, 7, 1],
      [0x80, 7, 0],
    ],
  ],
  [{ message: 'cc', channel: 16, value: 0 }, [[0xbf, 7, 0]]],
  [{ message: 'program', channel: 2 }, [[0xc1, 7]]],
])('the outgoing cue %j sends %j', (given, bytes) => {
  expect(encodeOut(cue({ direction: 'out', event: 'black', ...given }))).toEqual(bytes);
});
