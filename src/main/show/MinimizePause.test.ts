/*
 * Checks that minimising pauses the running videos where they are, and that restoring resumes just
 * those left alone meanwhile. Both go through the transports of a real Layers.
 */
import { expect, test } from 'vitest';
import { TestClock } from '../../../test/TestClock.ts';
import type { VideoContent } from '../../shared/show/layers.ts';
import { Layers } from './Layers.ts';
import { MinimizePause } from './MinimizePause.ts';

const film = (name: string, loop = true): VideoContent => ({ kind: 'video', mediaUrl: name, name, fit: 'cover', loop });

test('live videos stand still while the studio is minimised, and only those that nobody touched go on', () => {
  const clock = new TestClock();
  const layers = new Layers({ clock, onChange() {} });
  const pause = new MinimizePause({ clock, layers, durationOf: () => 60 });
  layers.set('background', film('sea'));
  layers.set('media', film('baptism', false));
  layers.set('props', film('candle'));
  layers.set('lowerThird', film('over', false));
  // Not looped and at 55 of 60 seconds, so ten seconds later it is over and must not be paused.
  layers.transport('lowerThird', { paused: false, at: 55 });
  clock.pass(10_000);

  pause.minimized();
  const stands = { paused: true, at: 10, since: 10_000 };
  expect(layers.transports()).toMatchObject({ background: stands, media: stands, props: stands, lowerThird: { paused: false } });

  clock.pass(5000);
  // One paused film is moved and another replaced, so neither may be set going by the restore.
  layers.transport('media', { paused: true, at: 30 });
  layers.set('props', film('lamp'));
  pause.restored();
  expect(layers.transports()).toMatchObject({
    background: { paused: false, at: 10, since: 15_000 },
    media: { paused: true, at: 30 },
    lowerThird: { at: 55, since: 0 },
  });
  // The new film dropped the old transport, and restoring must not bring one back.
  expect(layers.transports().props).toBeUndefined();
});
