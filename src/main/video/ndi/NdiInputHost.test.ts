import { EventEmitter } from 'node:events';
import { expect, test } from 'vitest';
import { TestClock } from '../../../../test/TestClock.ts';
import type { NdiInputNews } from './inputOrders.ts';
import { NdiInputHost } from './NdiInputHost.ts';

/** A page's end of the socket, which soon takes every picture. */
class Page extends EventEmitter {
  readonly OPEN = 1;
  readyState = this.OPEN;
  pictures = 0;
  readonly #clock: TestClock;

  constructor(clock: TestClock) {
    super();
    this.#clock = clock;
  }

  send(): void {
    this.pictures++;
    this.#clock.after(1, () => this.emit('message'));
  }

  close(): void {
    this.emit('close');
  }
}

/** A network with these sources, each of which has a new picture whenever it is asked. */
function openHost(names = ['Cam']) {
  const clock = new TestClock();
  const told: NdiInputNews[] = [];
  const open: string[] = [];
  const sources = { names };
  const picture = { data: new Uint8Array(16), width: 2, height: 2, stride: 8, fourCC: 'BGRA', timestamp: null, fps: 30 };
  const host = new NdiInputHost({
    clock,
    openFinder: () => ({ sources: () => sources.names.map((name) => ({ name, url: '' })), close() {} }),
    openReceiver(name) {
      if (name === 'refused') throw new Error('Could not connect');
      open.push(name);
      return { capture: () => picture, close: () => void open.splice(open.indexOf(name), 1) };
    },
    tell: (news) => told.push(news),
  });
  function watch(name: string, everyMs = 0): Page {
    const page = new Page(clock);
    // biome-ignore lint/plugin: all that a watcher needs of a socket
    host.show({ name, everyMs, small: false }, page as never);
    return page;
  }
  const lines = () => told.flatMap((news) => (news.kind === 'log' ? news.line : []));
  const lists = () => told.flatMap((news) => (news.kind === 'sources' ? [news.names] : []));
  return { clock, sources, open, host, watch, lines, lists };
}

test('a source is received once for all who watch it, and the studio takes fewer of its pictures', () => {
  const { clock, open, watch } = openHost();
  const [screen, other, studio] = [watch('Cam'), watch('Cam'), watch('Cam', 100)];
  clock.pass(800);
  expect(open).toEqual(['Cam']);
  expect([screen.pictures, other.pictures, studio.pictures]).toEqual([100, 100, 8]);
});

test('a source that nobody watches any more is let go after five seconds', () => {
  const { clock, open, watch, lines } = openHost();
  watch('Cam').close();
  clock.pass(3000);
  const page = watch('Cam');
  clock.pass(8);
  page.close();
  clock.pass(5000);
  expect(open).toEqual(['Cam']);
  clock.pass(16);
  expect(open).toEqual([]);
  expect(lines()).toEqual(['NDI input "Cam" connected', 'NDI input "Cam": first frame 2×2 BGRA', 'NDI input "Cam" closed after 1 frames']);
});

test('the studio hears of the sources when there are others, and not when they only come in another order', () => {
  const { clock, sources, lists } = openHost(['B', 'A']);
  sources.names = ['A', 'B'];
  clock.pass(2000);
  sources.names = ['B'];
  clock.pass(4000);
  expect(lists()).toEqual([['A', 'B'], ['B']]);
});

test('a source that refuses is asked again and again, and told of once', () => {
  const { watch, lines } = openHost();
  watch('refused');
  watch('refused');
  expect(lines()).toEqual(['NDI input "refused": Could not connect']);
});
