import { EventEmitter } from 'node:events';
import { expect, test } from 'vitest';
import { TestClock } from '../../../test/TestClock.ts';
import { emptyFrame, readFrame } from '../../shared/video/liveFrame.ts';
import { PictureWatcher } from './PictureWatcher.ts';
import { SharedPicture } from './SharedPicture.ts';

/** A page's end of the socket. It takes pictures only when the test says so. */
class Page extends EventEmitter {
  readonly OPEN = 1;
  readyState = this.OPEN;
  readonly got: number[] = [];

  send(message: ArrayBuffer): void {
    this.got.push(readFrame(message).data[0] ?? 0);
  }
}

function picture(n: number): SharedPicture {
  const frame = emptyFrame(2, 2, 'BGRX', 16);
  frame.data.fill(n);
  return new SharedPicture(frame);
}

function watch(everyMs: number) {
  const [clock, page] = [new TestClock(), new Page()];
  // biome-ignore lint/plugin: all that a watcher needs of a socket
  const watcher = new PictureWatcher(page as never, { everyMs, small: false }, clock);
  return { clock, page, watcher };
}

test('a page that is slow misses pictures, but never the last one', () => {
  const { page, watcher } = watch(0);
  for (const n of [1, 2, 3, 4, 5, 6]) watcher.offer(picture(n));
  expect(page.got).toEqual([1, 2, 3]);
  page.emit('message');
  expect(page.got).toEqual([1, 2, 3, 6]);
  page.emit('message');
  expect(page.got).toEqual([1, 2, 3, 6]);
});

test('a paced page gets the newest picture when it is due', () => {
  const { clock, page, watcher } = watch(40);
  watcher.offer(picture(1));
  clock.pass(10);
  watcher.offer(picture(2));
  clock.pass(10);
  watcher.offer(picture(3));
  clock.pass(19);
  expect(page.got).toEqual([1]);
  clock.pass(1);
  expect(page.got).toEqual([1, 3]);
});
