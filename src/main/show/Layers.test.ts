import { expect, test } from 'vitest';
import { TestClock } from '../../../test/TestClock.ts';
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

  layers.set('media', { ...sea });
  expect(layers.starts()).toEqual({ media: 0 });
  expect(layers.transports()).toEqual({ media: { paused: true, at: 12.5, since: 5000 } });
  expect(reported.changes).toBe(3);

  layers.apply({ media: { ...sea, fit: 'contain' } });
  expect(layers.starts()).toEqual({ media: 6000 });
  expect(layers.transports()).toEqual({});
});

test('what goes live is one change, leaves the other layers as they are, and the same again is none', () => {
  const { layers, reported } = makeLayers();
  const strap = { kind: 'text', text: 'Anna' } as const;
  layers.set('lowerThird', strap);
  layers.set('media', sea);
  reported.changes = 0;

  for (let again = 0; again < 2; again++) layers.apply({ background: { kind: 'color', color: '#000000' }, media: null, slide: null });
  layers.clear('media');

  expect(reported.changes).toBe(1);
  expect(layers.get()).toMatchObject({ background: { color: '#000000' }, media: null, lowerThird: strap });
  expect(() => layers.transport('media', { paused: true, at: 0 })).toThrow('No video is live on that layer.');
});
