import { expect, test } from 'vitest';
import { cleanMediaName, cleanMediaOverrides, cleanMediaSettings, cleanProbe, DEFAULT_MEDIA_SETTINGS } from './media.ts';

test('play settings keep within what can be played', () => {
  expect(cleanMediaSettings(null)).toEqual(DEFAULT_MEDIA_SETTINGS);
  const given = { playMode: 'twice', inMs: 1200.4, outMs: 0, fadeInMs: 45_000, fadeOutMs: -5, volume: 1.5, fit: 'cover', speed: 2 };
  expect(cleanMediaSettings(given)).toEqual({ ...DEFAULT_MEDIA_SETTINGS, inMs: 1200, fadeInMs: 30_000, fit: 'cover' });
});

test('a service item changes only what it names', () => {
  expect(cleanMediaOverrides({ volume: 0.5, outMs: null, fit: undefined, speed: 2 })).toEqual({ volume: 0.5, outMs: null });
  expect(cleanMediaOverrides(undefined)).toEqual({});
});

test.each([
  ['Welcome', 'intro.mp4', 'Welcome.mp4'],
  ['Welcome.MP4', 'intro.mp4', 'Welcome.MP4'],
  [' a/ \\b ', 'intro.mp4', 'a b.mp4'],
  ['Welcome.to.all', 'intro', 'Welcome.to.all'],
])('the name %j for %s is kept as %s', (typed, present, name) => {
  expect(cleanMediaName(typed, present)).toBe(name);
});

test('a file keeps a name', () => {
  expect(() => cleanMediaName('::', 'intro.mp4')).toThrow('Type a name');
});

test('what could not be measured is not known', () => {
  const given = { width: 0.4, height: -2, durationMs: 1200.6, thumbnail: new Uint8Array(5_000_000) };
  expect(cleanProbe(given)).toEqual({ width: null, height: null, durationMs: 1201, thumbnail: null });
});
