/*
 * Checks how levels become a gain and which keys and levels survive cleaning. `programGain`
 * multiplies the volumes of source, program and master, and a mute on one of the three gives 0.
 * The keys that `sourceKeyOf` makes are the ones `cleanSources` has to accept, so a change to
 * their form touches both.
 */
import { expect, test } from 'vitest';
import { cleanBus, cleanSources, DEFAULT_PREVIEW_BUS, programGain, type SoundMix, sourceKeyOf } from './soundMix.ts';

const mix: SoundMix = {
  master: { volume: 0.9, muted: false },
  program: { volume: 0.8, muted: false },
  preview: { volume: 1, muted: false },
  sources: { music: { volume: 0.5, muted: false }, 'media:loud': { volume: 1, muted: true } },
};

// Music gives 0.5 × 0.8 × 0.9 = 0.36. A missing key and null count as volume 1, which leaves 0.72;
// the camera is missing too, but its default is muted.
test.each([
  ['music', mix, 0.36],
  ['media:a', mix, 0.72],
  [null, mix, 0.72],
  ['media:loud', mix, 0],
  ['input:device:camera', mix, 0],
  ['music', { ...mix, master: { volume: 1, muted: true } }, 0],
])('%s plays at its own level in the mix', (key, levels, gain) => {
  expect(programGain(levels, key)).toBe(gain);
});

test.each([
  [{ kind: 'video', mediaUrl: 'orv-media://lib/0a-1/clip%20one.mp4' }, 'media:0a-1'],
  [{ kind: 'video', mediaUrl: 'orv-media://file/0a-1/clip.mp4' }, 'media:f-0a-1'],
  [{ kind: 'video', mediaUrl: 'https://lib/0a-1/clip.mp4' }, null],
  [{ kind: 'live', source: 'device', id: 'cam' }, 'input:device:cam'],
  [{ kind: 'web', url: 'https://a.example/' }, 'web:https://a.example/'],
  [{ kind: 'color', color: '#000000' }, null],
] as const)('%j is known to the mix as %s', (content, key) => {
  expect(sourceKeyOf(content)).toBe(key);
});

test.each([
  [
    { volume: 1.7, muted: true },
    { volume: 1, muted: true },
  ],
  [{ volume: 0.12345 }, { volume: 0.123, muted: true }],
  [{ volume: 'loud', muted: 'yes' }, DEFAULT_PREVIEW_BUS],
  [null, DEFAULT_PREVIEW_BUS],
])('a bus set to %j is stored as %j', (given, stored) => {
  expect(cleanBus(given, DEFAULT_PREVIEW_BUS)).toEqual(stored);
});

// The first dropped key has 81 characters after its prefix, one above the limit, and `music `
// fails because the pattern is anchored at both ends.
test('only what can sound has a level, and a camera stays silent until it is wanted', () => {
  const kept = ['music', 'media:f-0a_1', 'input:device:cam:0', 'web:https://a.example/'];
  const dropped = [`media:${'a'.repeat(81)}`, 'media:', 'input:screen:1', 'web:file:///etc', 'music ', '__proto__'];
  const sources = cleanSources(Object.fromEntries([...kept, ...dropped].map((key) => [key, { volume: 0.5 }])));
  expect(Object.keys(sources)).toEqual(kept);
  expect(sources['input:device:cam:0']).toEqual({ volume: 0.5, muted: true });
  expect(sources.music).toEqual({ volume: 0.5, muted: false });
});
