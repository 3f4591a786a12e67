/*
 * Checks when a layer's content counts as new and when it plays on, by driving Layers with a clock
 * that is moved by hand. The expected start times follow from the milliseconds passed so far, and
 * a counter shows how often a change was reported.
 */
import { expect, test } from 'vitest';
import { TestClock } from '../../../test/TestClock.ts';
import { DEFAULT_MEDIA_SETTINGS, playSettings } from '../../shared/library/media.ts';
import type { VideoContent } from '../../shared/show/layers.ts';
import { Layers } from './Layers.ts';

const sea: VideoContent = { kind: 'video', mediaUrl: 'orv-media://lib/sea', name: 'sea.mp4', fit: 'cover', loop: true };

function makeLayers() {
  const clock = new TestClock();
  const reported = { changes: 0 };
  const layers = new Layers({ clock, onChange: () => reported.changes++ });
  return { clock, layers, reported };
}

test('a video that is set again plays on from where the operator moved it, and another one starts afresh', () => {
  const { clock, layers, reported } = makeLayers();
  layers.set('media', sea);
  clock.pass(5000);
  layers.transport('media', { paused: true, at: 12.5 });
  clock.pass(1000);

  // A copy, so it is the content that has to match and not the object.
  layers.set('media', { ...sea });
  expect(layers.starts()).toEqual({ media: 0 });
  // `since` stays at 5000, although the clock is at 6000 when the video is set again.
  expect(layers.transports()).toEqual({ media: { paused: true, at: 12.5, since: 5000 } });
  // Two calls of set and one of transport: set reports even when the content is the same, unlike
  // apply.
  expect(reported.changes).toBe(3);

  // Another fit makes it another video: it starts at 5000 + 1000 = 6000, and the pause is dropped.
  layers.apply({ media: { ...sea, fit: 'contain' } });
  expect(layers.starts()).toEqual({ media: 6000 });
  expect(layers.transports()).toEqual({});
});

test('a film goes on while its file is renamed and made less loud', () => {
  const { clock, layers } = makeLayers();
  const play = playSettings(DEFAULT_MEDIA_SETTINGS);
  layers.set('media', { ...sea, mediaUrl: 'orv-media://lib/sea/sea.mp4', play });
  clock.pass(5000);
  const renamed = { ...sea, mediaUrl: 'orv-media://lib/sea/lake.mp4', name: 'lake.mp4' };
  layers.apply({ media: { ...renamed, play: { ...play, volume: 0.4 } } });
  expect([layers.starts(), layers.get().media]).toMatchObject([{ media: 0 }, { name: 'lake.mp4', play: { volume: 0.4 } }]);

  // Here the folder part of the address differs too, so the start moves from 0 to 5000.
  layers.apply({ media: { ...renamed, mediaUrl: 'orv-media://lib/lake/lake.mp4', play } });
  expect(layers.starts()).toEqual({ media: 5000 });
});

test('what goes live is one change, leaves the other layers as they are, and the same again is none', () => {
  const { layers, reported } = makeLayers();
  const strap = { kind: 'text', text: 'Anna' } as const;
  layers.set('lowerThird', strap);
  layers.set('media', sea);
  // Forgets the two changes that the preparation reported.
  reported.changes = 0;

  // The first round changes two layers but reports once; the second finds everything in place, as
  // does the clear after it.
  for (let again = 0; again < 2; again++) layers.apply({ background: { kind: 'color', color: '#000000' }, media: null, slide: null });
  layers.clear('media');

  expect(reported.changes).toBe(1);
  expect(layers.get()).toMatchObject({ background: { color: '#000000' }, media: null, lowerThird: strap });
  expect(() => layers.transport('media', { paused: true, at: 0 })).toThrow('No video is live on that layer.');
});
