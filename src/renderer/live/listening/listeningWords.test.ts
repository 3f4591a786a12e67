/*
 * Pins down which phase the light shows and which of several failures is told. The functions are
 * pure, so the time and the status are passed in as plain values and no store or clock is needed.
 */
import { expect, test } from 'vitest';
import type { ListeningPhase } from '../../../shared/listening/status.ts';
import { shownPhase, silenceOf, troubleOf } from './listeningWords.ts';

// The phase begins at 0 in each row, so `now` is its age. At 29,999 ms it still stands and at
// 30,000 it has passed, as the limit itself counts as over. 'paused' does not pass at all.
test.each<[string, ListeningPhase, { now?: number; listening?: boolean; silence?: string }, ListeningPhase]>([
  ['a verse that was just shown', 'projected', { now: 29_999 }, 'projected'],
  ['the same half a minute later, though nothing was said since', 'projected', { now: 30_000 }, 'listening'],
  ['a pause, however long', 'paused', { now: 90_000 }, 'paused'],
  ['a microphone that was unplugged', 'listening', { silence: 'Desk was unplugged' }, 'error'],
  ['the same after listening has ended', 'off', { silence: 'Desk was unplugged', listening: false }, 'off'],
])('the light shows %s', (_what, phase, { now = 0, listening = true, silence = null }, shown) => {
  expect(shownPhase({ listening, phase, phaseAt: 0 }, silence, now)).toBe(shown);
});

// The last case has the failing microphone under `worship`: just the one of the sermon counts as
// trouble.
test('what fails in the engine comes before a failing microphone', () => {
  const sermon = { ok: false, label: null, error: 'The microphone was not allowed' };
  expect(troubleOf({ error: 'No speech model', mics: { sermon } })).toBe('No speech model');
  expect(troubleOf({ error: null, mics: { sermon } })).toBe('The microphone was not allowed');
  expect(troubleOf({ error: null, mics: { worship: sermon } })).toBeNull();
});

// The same error is given twice and the phase alone decides. With no microphones listed, nothing
// else could supply a reason.
test('a cloud that has stopped is trouble only until this computer hears', () => {
  const stopped = { error: 'Cloud listening stopped', mics: {} };
  expect(silenceOf({ ...stopped, phase: 'error' })).toBe('Cloud listening stopped');
  expect(silenceOf({ ...stopped, phase: 'detected' })).toBeNull();
});
