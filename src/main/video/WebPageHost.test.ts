import { EventEmitter } from 'node:events';
import { expect, test } from 'vitest';
import { TestClock } from '../../../test/TestClock.ts';
import type { CapturedPage, CapturedPageEvents } from '../../desktop/capture/CapturedPage.ts';
import { Events } from '../../desktop/Events.ts';
import { emptyFrame } from '../../shared/video/liveFrame.ts';
import { WebPageHost } from './WebPageHost.ts';
import type { WebNews } from './webOrders.ts';

/** A page of the browser that does nothing by itself. What is done with it stands in `done`. */
class Page {
  readonly events = new Events<CapturedPageEvents>();
  readonly on = this.events.on.bind(this.events);
  readonly done: string[] = [];
  readonly place = { url: '', title: '', canGoBack: false, canGoForward: false, loading: false };
  readonly navigate = (url: string) => this.done.push(`to ${url}`);
  readonly reload = () => this.done.push('reload');
  readonly end = () => this.done.push('end');
  readonly mute = (muted: boolean) => this.done.push(muted ? 'mute' : 'sound');
  readonly zoom = (factor: number) => this.done.push(`zoom ${factor}`);
  readonly close = () => this.done.push('close');
}

/** The socket of somebody who watches. */
class Socket extends EventEmitter {
  readonly OPEN = 1;
  readyState = this.OPEN;
  got = 0;
  readonly send = () => this.got++;
  readonly close = () => this.emit('close');
}

const settle = async () => {
  for (let turn = 0; turn < 3; turn++) await new Promise(setImmediate);
};

function openHost() {
  const clock = new TestClock();
  const pages: Page[] = [];
  const told: WebNews[] = [];
  const host = new WebPageHost({
    browser: {
      async open() {
        const page = new Page();
        pages.push(page);
        // biome-ignore lint/plugin: all that the host uses of a page
        return page as unknown as CapturedPage;
      },
      async close() {},
    },
    clock,
    tell: (news) => told.push(news),
  });
  const watch = async (url: string) => {
    const socket = new Socket();
    // biome-ignore lint/plugin: all that a watcher uses of a socket
    host.show({ url, everyMs: 0, small: false, pointer: false }, socket as never);
    await settle();
    return socket;
  };
  const log = () => told.flatMap((news) => (news.kind === 'log' ? news.line : []));
  return { host, clock, pages, watch, log };
}

const GIVE = 'https://example.org/give';

test('a page is loaded once for all who watch it, and who comes late sees at once what stands there', async () => {
  const { pages, watch } = openHost();
  const first = await watch(GIVE);
  pages[0]?.events.emit('picture', emptyFrame(2, 2, 'BGRX', 16));
  await settle();
  const late = await watch(GIVE);
  expect([pages.length, first.got, late.got]).toEqual([1, 1, 1]);
  expect(pages[0]?.done).toEqual(['mute', `to ${GIVE}`]);
});

test('a page is closed 15 to 20 seconds after the last one has left it, but not while it is on Live', async () => {
  const { host, clock, pages, watch } = openHost();
  host.order({ kind: 'live', url: GIVE });
  const watcher = await watch(GIVE);
  watcher.close();
  clock.pass(60_000);
  expect(pages[0]?.done).not.toContain('close');
  host.order({ kind: 'live', url: null });
  (await watch(GIVE)).close();
  clock.pass(15_000);
  expect(pages[0]?.done).not.toContain('close');
  clock.pass(5000);
  expect(pages[0]?.done).toContain('close');
});

test('a page that crashes comes back three times in a minute, and afresh when it is put on again', async () => {
  const { host, pages, watch, log } = openHost();
  await watch(GIVE);
  for (let crash = 0; crash < 4; crash++) pages[0]?.events.emit('gone', 'oom');
  await settle();
  expect(pages[0]?.done.filter((step) => step === 'reload')).toHaveLength(3);
  expect(log().at(-1)).toBe(`The web page ${GIVE} out of memory 4 times in a minute; it is not reloaded again until it is put on again`);

  host.order({ kind: 'live', url: GIVE });
  pages[0]?.events.emit('gone', 'crashed');
  await settle();
  expect(pages[0]?.done.slice(-2)).toEqual([`to ${GIVE}`, 'reload']);
});

test('a page that hangs is ended after five seconds, unless it answers again', async () => {
  const { clock, pages, watch } = openHost();
  await watch(GIVE);
  pages[0]?.events.emit('hung');
  await settle();
  clock.pass(4000);
  pages[0]?.events.emit('answering');
  await settle();
  clock.pass(5000);
  expect(pages[0]?.done).not.toContain('end');
  pages[0]?.events.emit('hung');
  await settle();
  clock.pass(5000);
  expect(pages[0]?.done).toContain('end');
});

test('the room hears one page', async () => {
  const { host, pages, watch } = openHost();
  await watch(GIVE);
  host.order({ kind: 'audible', url: GIVE });
  await watch('https://example.org/other');
  host.order({ kind: 'audible', url: 'https://example.org/other' });
  expect(pages.map(({ done }) => done.filter((step) => !step.startsWith('to')))).toEqual([
    ['mute', 'sound', 'mute'],
    ['mute', 'sound'],
  ]);
});
