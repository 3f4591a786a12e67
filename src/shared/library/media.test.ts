/*
 * Checks that loose input becomes complete media settings within their limits, while overrides
 * keep just the fields that were given.
 */
import { expect, test } from 'vitest';
import { cleanMediaOverrides, cleanMediaSettings, DEFAULT_MEDIA_SETTINGS } from './media.ts';

test('play settings keep within what can be played', () => {
  expect(cleanMediaSettings(null)).toEqual(DEFAULT_MEDIA_SETTINGS);
  // An out point of 0 becomes null, which plays to the end, and `speed` is dropped as no setting.
  const given = { playMode: 'twice', inMs: 1200.4, outMs: 0, fadeInMs: 45_000, fadeOutMs: -5, volume: 1.5, fit: 'cover', speed: 2 };
  expect(cleanMediaSettings(given)).toEqual({ ...DEFAULT_MEDIA_SETTINGS, inMs: 1200, fadeInMs: 30_000, fit: 'cover' });
});

test('a service item changes only what it names', () => {
  // `outMs: null` stays because the filter drops undefined alone.
  expect(cleanMediaOverrides({ volume: 0.5, outMs: null, fit: undefined, speed: 2 })).toEqual({ volume: 0.5, outMs: null });
  expect(cleanMediaOverrides(undefined)).toEqual({});
});
