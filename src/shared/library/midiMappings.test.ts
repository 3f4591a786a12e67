/*
 * Checks how cues are limited, completed or dropped before they are stored, with `incoming` and
 * `outgoing` as the expected results that the cases vary.
 */
import { expect, test } from 'vitest';
import { cleanMidiMappings } from './midiMappings.ts';

const incoming = { id: 'm0', direction: 'in', message: 'note', channel: 0, number: 0, action: 'next', args: {}, event: null, value: 127 };
const outgoing = { ...incoming, direction: 'out', action: null, event: 'slide' };

// Whole numbers are held to their range, so channel 20 becomes 16, but 7.5 is not whole and falls
// back to 0. The direction decides whether the action or the event is kept; a cue left with
// neither is dropped.
test.each([
  [{ action: 'next' }, incoming],
  [
    { action: 'next', event: 'slide', channel: 20, number: 7.5, value: 200, message: 'sysex' },
    { ...incoming, channel: 16 },
  ],
  [
    { action: 'next', id: 'a'.repeat(50), value: -1 },
    { ...incoming, id: 'a'.repeat(40), value: 0 },
  ],
  [
    { action: 'live', args: { itemId: 'x'.repeat(301), index: 2, on: true, deep: {} } },
    { ...incoming, action: 'live', args: { itemId: 'x'.repeat(300), index: 2, on: true } },
  ],
  [{ direction: 'out', action: 'next', event: 'slide', args: { a: 1 } }, outgoing],
  [{ action: 'format-disk' }, undefined],
  [{ direction: 'out', event: 'sermon' }, undefined],
  ['next', undefined],
])('the MIDI cue %j is stored as %j', (given, stored) => {
  expect(cleanMidiMappings([given])[0]).toEqual(stored);
});

test('cues are a list, and it ends somewhere', () => {
  expect(() => cleanMidiMappings({})).toThrow('MIDI cues must be a list');
  // The list is cut to 200 before empty cues are dropped, so `{}` uses up a place: 199 remain, and
  // the first is named `m1` after its index in the given list.
  const cues = cleanMidiMappings([{}, ...Array.from({ length: 300 }, () => ({ action: 'black' }))]);
  expect([cues.length, cues[0]?.id]).toEqual([199, 'm1']);
});
