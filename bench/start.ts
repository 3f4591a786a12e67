/*
 * Starts the program as a process of its own, again and again, and measures how long it takes to
 * draw the studio and to quit, its memory, and the round trip of a change. A browser window with
 * one plain page goes through the same measure, and a bare Node process gives the memory to
 * compare with. The library is filled before the first start, the starts share one data folder and
 * one set of displays, and both go only at the end.
 */
import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { type Browser, type BrowserContext, chromium } from 'playwright-core';
import { startDisplays } from '../scripts/displays.mjs';
import type { Orv } from '../src/bridge/orv.ts';
import { openDatabase } from '../src/main/library/openDatabase.ts';
import { ServicesRepo } from '../src/main/library/records/ServicesRepo.ts';
import { SongsRepo } from '../src/main/library/records/SongsRepo.ts';
import { ThemesRepo } from '../src/main/library/records/ThemesRepo.ts';
import { cleanItem } from '../src/shared/library/cleanItem.ts';
import { cleanSong } from '../src/shared/library/cleanSong.ts';
import { DEFAULT_THEME_DEF } from '../src/shared/library/themes.ts';
import { freePort } from '../test/joinBrowser.ts';
import { startPlainPage } from './startPlainPage.ts';

declare const orv: Orv;

const ROUNDS = 3;
const CHANGES = 100;
const PLAIN_PAGE = '<title>Plain</title><p>Plain';

/**
 * Stands above the first await below, because joinBrowser is hoisted and this constant is not.
 */
const rest = (ms: number) => new Promise((done) => setTimeout(done, ms));

const folder = mkdtempSync(join(tmpdir(), 'orvella-bench-'));
fillLibrary(join(folder, 'library/orvella.db'));
const displays = await startDisplays({ displays: 2, ground: '#000000' });
const environment = { ...process.env, DISPLAY: displays.display, ORVELLA_USER_DATA: folder };

const ours = await inMiddle(async (port) => {
  const program = () => spawn(process.execPath, [resolve('scripts/start.mjs')], { env: { ...environment, ORVELLA_DEBUG_PORT: `${port}` } });
  return measure(program, port, /\/index\.html$/, async (context) => {
    const studio = context.pages().find((page) => page.url().endsWith('/index.html'));
    const [change = Number.NaN, call = Number.NaN] = (await studio?.evaluate(timeChanges, CHANGES)) ?? [];
    return { change, call };
  });
});
const plain = await inMiddle(async (port) => {
  return measure(
    () => startPlainPage(PLAIN_PAGE, port, folder, environment),
    port,
    /^data:/,
    async () => ({}),
  );
});
/**
 * The interval keeps the process alive with nothing to do; half a second lets it finish starting
 * before its memory is read.
 */
const bareNode = spawn(process.execPath, ['-e', 'setInterval(() => {}, 1000)']);
await rest(500);
const bareMegabytes = megabytes(bareNode);
bareNode.kill();

// Wanted: 3 s and less than 3 times the plain window, 2 s, 250 MB, 30 ms.
print('start until the studio is drawn, 5,000 songs', ours.drawn, plain.drawn, 'ms');
print('quit', ours.quit, plain.quit, 'ms');
print('main process, idle', ours.memory, bareMegabytes, 'MB');
print('a change until the studio has it', ours.change, ours.call, 'ms');
await displays.stop();
rmSync(folder, { recursive: true, maxRetries: 10 });

type Figures = Record<string, number>;

/** Each figure's middle one of a few rounds; the first start after a build reads everything from the disk. */
async function inMiddle(run: (port: number) => Promise<Figures>): Promise<Figures> {
  const rounds: Figures[] = [];
  // One round after the other, since two programs at once would slow each other and share the data
  // folder. Each gets a free port of its own.
  for (let round = 0; round < ROUNDS; round++) rounds.push(await run(await freePort()));
  // Sorted, the three rounds have their middle one at index 3 >> 1 = 1: of 900, 1400 and 1000 ms
  // it is 1000.
  const middle = (name: string) => rounds.map((figures) => figures[name] ?? Number.NaN).sort((a, b) => a - b)[ROUNDS >> 1] ?? Number.NaN;
  return Object.fromEntries(Object.keys(rounds[0] ?? {}).map((name) => [name, middle(name)]));
}

/**
 * Starts, joins, reads the figures, then quits. The wait in joinBrowser does not count as drawing
 * time, because the page itself reports when it was drawn. What more returns is spread last and
 * would replace a figure of the same name.
 */
async function measure(start: () => ChildProcess, port: number, page: RegExp, more: (context: BrowserContext) => Promise<Figures>) {
  const startedAt = Date.now();
  const program = start();
  // Listened for from the start, so that an exit before the kill is not missed and the await below
  // cannot hang on it.
  const ended = once(program, 'exit');
  const browser = await joinBrowser(port);
  const [context] = browser.contexts();
  const drawnAt = await context
    ?.pages()
    .find((one) => page.test(one.url()))
    ?.evaluate(lastDrawn);
  const memory = megabytes(program);
  const figures = context ? await more(context) : {};
  await browser.close();
  const quitAt = Date.now();
  program.kill();
  await ended;
  return { drawn: (drawnAt ?? Number.NaN) - startedAt, quit: Date.now() - quitAt, memory, ...figures };
}

async function joinBrowser(port: number, tries = 4): Promise<Browser> {
  // Whoever joins earlier is in the way.
  await rest(5000);
  const joined = chromium.connectOverCDP(`http://127.0.0.1:${port}`, { noDefaults: true });
  // Up to four tries, each after its own five seconds; the last one's failure goes to the caller.
  return tries > 1 ? joined.catch(() => joinBrowser(port, tries - 1)) : joined;
}

/** Runs in the page: when the largest of what it shows had been drawn. */
function lastDrawn(): Promise<number> {
  return new Promise((done) => {
    // startTime counts from the opening of the page; timeOrigin turns it into milliseconds since
    // 1970, from which measure can subtract startedAt.
    const look = new PerformanceObserver((list) => done(performance.timeOrigin + (list.getEntries().at(-1)?.startTime ?? Number.NaN)));
    // With buffered, paints from before this observer existed are reported too; without it a page
    // long drawn might give nothing.
    look.observe({ type: 'largest-contentful-paint', buffered: true });
  });
}

/** Runs in the studio: the medians of a change that comes back with the state, and of a call that does nothing. */
async function timeChanges(changes: number): Promise<number[]> {
  const timed = async (run: (n: number) => Promise<unknown>) => {
    const times: number[] = [];
    for (let n = 0; n < changes; n++) {
      const start = performance.now();
      await run(n);
      times.push(performance.now() - start);
    }
    return times.sort((a, b) => a - b)[changes >> 1] ?? Number.NaN;
  };
  const change = await timed(async (n) => {
    // The listener is in place before the change is sent, so that a quick push cannot slip by. Its
    // off function is called after the wait, or each round would leave a listener behind.
    const pushed = new Promise<() => void>((done) => {
      const off = orv.onState(() => done(off));
    });
    void orv.layers.set('slide', { kind: 'text', text: `${n}` });
    (await pushed)();
  });
  return [change, await timed(() => orv.updates.check())];
}

function megabytes({ pid }: ChildProcess): number {
  // Resident memory as Linux gives it, in kB: 204800 becomes 200 MB. It is that of this one
  // process, without its children.
  return Number(/VmRSS:\s+(\d+)/.exec(readFileSync(`/proc/${pid}/status`, 'utf8'))?.[1]) / 1024;
}

/** 5,000 songs, 100 services with 200 items in the open one, 60 themes. */
function fillLibrary(file: string): void {
  const { db } = openDatabase(file);
  const [songs, services, themes] = [new SongsRepo(db), new ServicesRepo(db), new ThemesRepo(db)];
  const text =
    'Amazing grace, how sweet the sound\nthat saved a wretch like me\n\nI once was lost, but now am found\nwas blind, but now I see';
  const sections = ['Verse 1', 'Chorus', 'Verse 2', 'Bridge'].map((label) => ({ label, text }));
  db.transaction(() => {
    for (let n = 0; n < 5000; n++) songs.put({ ...cleanSong({ title: `Song ${n}`, sections }), id: `song-${n}` });
    for (let n = 0; n < 100; n++) services.put({ id: `service-${n}`, title: `Service ${n}`, scheduledFor: null });
    for (let n = 0; n < 60; n++) themes.put({ id: `theme-${n}`, name: `Theme ${n}`, isDefault: n === 0, def: DEFAULT_THEME_DEF });
    const [open] = services.list();
    const items = Array.from({ length: 200 }, (_, n) => ({ ...cleanItem({ type: 'song', refId: `song-${n}` }), id: `item-${n}` }));
    services.setItems(open?.id ?? '', items);
  })();
  db.close();
}

/**
 * A missing figure prints as NaN, and so does its ratio.
 */
function print(what: string, figure = Number.NaN, bare = Number.NaN, unit = ''): void {
  const written = (value: number) => `${value.toFixed(1).padStart(8)} ${unit}`;
  console.log(`${what.padEnd(48)}${written(figure)}   plain ${written(bare)}   ratio ${(figure / bare).toFixed(2)}`);
}
