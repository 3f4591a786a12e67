import { expect, test } from 'vitest';
import type { ListeningPhase } from '../../../shared/listening/status.ts';
import { shownPhase, troubleOf } from './listeningWords.ts';

test.each<[string, ListeningPhase, { now?: number; listening?: boolean; trouble?: string }, ListeningPhase]>([
  ['a verse that was just shown', 'projected', { now: 29_999 }, 'projected'],
  ['the same half a minute later, though nothing was said since', 'projected', { now: 30_000 }, 'listening'],
  ['a pause, however long', 'paused', { now: 90_000 }, 'paused'],
  ['a microphone that was unplugged', 'listening', { trouble: 'Desk was unplugged' }, 'error'],
  ['the same after listening has ended', 'off', { trouble: 'Desk was unplugged', listening: false }, 'off'],
])('the light shows %s', (_what, phase, { now = 0, listening = true, trouble = null }, shown) => {
  expect(shownPhase({ listening, phase, phaseAt: 0 }, trouble, now)).toBe(shown);
});

test('what fails in the engine comes before a failing microphone', () => {
  const sermon = { ok: false, label: null, error: 'The microphone was not allowed' };
  expect(troubleOf({ error: 'No speech model', mics: { sermon } })).toBe('No speech model');
  expect(troubleOf({ error: null, mics: { sermon } })).toBe('The microphone was not allowed');
  expect(troubleOf({ error: null, mics: { worship: sermon } })).toBeNull();
});
