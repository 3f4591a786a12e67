import type { ChildProcess } from 'node:child_process';
import { EventEmitter } from 'node:events';
import { expect, test } from 'vitest';
import { TestClock } from '../../../test/TestClock.ts';
import type { ToPictures } from './PictureProcess.ts';
import { WebPages } from './WebPages.ts';
import type { WebOrder, WebView } from './webOrders.ts';

const GIVE = 'https://example.org/give';

test('the page on Live that has crashed too often gets another chance when its item goes live again', () => {
  const heard: unknown[] = [];
  const child = Object.assign(new EventEmitter(), {
    send: (message: ToPictures<WebOrder, WebView>) => heard.push('order' in message && message.order),
  });
  const pages = new WebPages({
    clock: new TestClock(),
    log: { write() {}, info() {}, error() {} },
    // biome-ignore lint/plugin: all that is used of a process
    start: () => child as unknown as ChildProcess,
    onChange() {},
    openPictures() {},
  });
  pages.setLive(GIVE);
  heard.length = 0;

  pages.setLive(GIVE);
  pages.takeAgain('https://example.org/');
  expect(heard).toEqual([]);
  pages.takeAgain(GIVE);
  expect(heard).toEqual([{ kind: 'live', url: GIVE }]);
});
