/*
 * Drives a paced sender by a clock that is moved by hand, so that no test waits for real time.
 * Each test opens its own sender through a helper and then reads the arrays that the fake network
 * and the callbacks have filled.
 */
import { expect, test } from 'vitest';
import { TestClock } from '../../../../test/TestClock.ts';
import type { NdiSendFrame } from './NdiSender.ts';
import { PacedSender } from './PacedSender.ts';

function openSender({ transparent = true } = {}) {
  const clock = new TestClock();
  const sent: NdiSendFrame[] = [];
  const failures: unknown[] = [];
  const counts: number[] = [];
  const network = {
    receivers: 0,
    isFull: false,
    send(frame: NdiSendFrame) {
      if (network.isFull) throw new Error('Full');
      sent.push(frame);
    },
    connections: () => network.receivers,
    close() {},
  };
  const paced = new PacedSender({
    ...{ clock, transparent, sender: network, size: { width: 4, height: 2 } },
    onConnections: (count) => counts.push(count),
    onFailed: (error) => failures.push(error),
  });
  return { clock, sent, failures, counts, network, paced };
}

const picture = (value: number, width = 2) => ({ width, height: 1, data: new Uint8Array(4 * width).fill(value) });

test('a slide that was painted once goes out thirty times a second, and always the newest one', () => {
  const { clock, sent, paced } = openSender();
  clock.pass(1000);
  expect(sent).toEqual([]);

  paced.show(picture(1));
  clock.pass(10_000);
  expect(sent).toHaveLength(300);

  paced.show(picture(2));
  paced.show(picture(3));
  clock.pass(34);
  expect(sent.at(-1)).toMatchObject({ data: picture(3).data, stride: 8, fps: 30 });
  clock.sleep(60_000);
  clock.pass(1000);
  // The minute asleep would hold 1800 frames. The sender begins its schedule anew instead of
  // catching up, so about a second's worth follows the 301 sent before.
  expect(sent.length - 301).toBeLessThanOrEqual(32);
});

test.each([
  ['see through it', true, 0],
  ['see black', false, 255],
])('in a rehearsal receivers %s once, and then get nothing', (_what, transparent, alpha) => {
  const { clock, sent, paced } = openSender({ transparent });
  paced.setMuted(true);
  expect(sent).toMatchObject([{ width: 4, height: 2 }]);
  paced.setMuted(false);
  paced.show(picture(9));
  clock.pass(100);
  sent.length = 0;

  paced.setMuted(true);
  paced.setMuted(true);
  paced.show(picture(8));
  clock.pass(1000);
  // The second mute changes nothing, so one blank goes out. It takes the 2×1 size of the last
  // picture, not the 4×2 given at the start: eight bytes, with alpha at 3 and 7.
  expect(sent.map(({ data }) => [...data])).toEqual([[0, 0, 0, alpha, 0, 0, 0, alpha]]);
  paced.setMuted(false);
  clock.pass(34);
  expect(sent.at(-1)?.data).toEqual(picture(8).data);
});

test('a sender that fails is left alone, and who receives is told when it changes', () => {
  const { clock, sent, failures, counts, network, paced } = openSender();
  network.receivers = 2;
  clock.pass(3000);
  expect(counts).toEqual([2]);
  network.isFull = true;
  paced.show(picture(1));
  clock.pass(1000);
  // A second holds some 30 ticks, yet there is one failure: on the first error the sender closes
  // itself, which also cancels the tick already set.
  expect([sent, failures]).toEqual([[], [new Error('Full')]]);
});
