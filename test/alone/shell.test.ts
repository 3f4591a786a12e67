import { execFileSync } from 'node:child_process';
import { mkdtempSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { Desktop, OutputWindow, Page } from '../../src/desktop/desktop.ts';
import { startDesktop } from '../../src/desktop/startDesktop.ts';
import { freePort, joinBrowser } from '../joinBrowser.ts';
import { removeFolder } from '../removeFolder.ts';
import { BARE_WINDOW, judge } from '../rig/judge.ts';
import { openDisplays } from '../rig/openDisplays.ts';
import { watchFrames } from '../rig/watchFrames.ts';
import { clickInShell } from '../shellControls.ts';

const STUDIO = '#102a10';
const FIRST = '#203050';
const SECOND = '#502030';

test('nobody sees an output page end, hang or be replaced, and the other output does not notice', async () => {
  const displays = await openDisplays({ displays: 3 });
  const desktop = await openShell(displays.display);
  openStudio(desktop);
  const one = await openOutput(desktop, 2, FIRST);
  await openOutput(desktop, 3, SECOND);
  const [first, second] = [await displays.watch(1), await displays.watch(2)];
  await first.shown(FIRST);
  await second.shown(SECOND);
  await hold(one.window);
  await first.startAfresh();
  await second.startAfresh();

  one.page.end();
  await next((done) => one.page.on('gone', done));
  const crashed = one.window.load(coloured(FIRST));
  await next((done) => crashed.on('loaded', done));
  expect(await first.wrongFrames({ allowed: [FIRST] })).toEqual([]);

  crashed.send('hang', 10_000);
  await next((done) => crashed.on('hung', done));
  await hold(one.window);
  crashed.end();
  await next((done) => crashed.on('gone', done));
  const back = one.window.load(coloured(FIRST));
  await next((done) => back.on('loaded', done));
  expect(await first.wrongFrames({ allowed: [FIRST] })).toEqual([]);
  expect(await second.wrongFrames({ allowed: [SECOND] })).toEqual([]);
});

test('when the page around an output ends, the hall sees no white until it is back', async () => {
  const port = await freePort();
  vi.stubEnv('ORVELLA_DEBUG_PORT', String(port));
  const displays = await openDisplays({ displays: 2 });
  const desktop = await openShell(displays.display);
  openStudio(desktop);
  const { page } = await openOutput(desktop, 2, FIRST);
  const screen = await displays.watch(1);
  await screen.shown(FIRST);
  const browser = await joinBrowser(port);
  await screen.startAfresh();

  // It takes some luck to draw a page before anything white is seen.
  for (let n = 0; n < 4; n++) {
    const around = await vi.waitUntil(() => browser.pages().find((one) => one.url().startsWith('http://w-')));
    const back = next((done) => page.on('loaded', done));
    const devTools = await browser.newCDPSession(around);
    devTools.send('Page.crash').catch(() => {});
    await back;
  }
  expect((await screen.wrongFrames()).filter(({ white }) => white > 0)).toEqual([]);
});

test('the end of the whole browser is over soon: the windows come back, outputs with their held picture', async () => {
  const displays = await openDisplays({ displays: 2 });
  const desktop = await openShell(displays.display);
  const studio = openStudio(desktop);
  const { window, page } = await openOutput(desktop, 2, FIRST);
  const screen = await displays.watch(1);
  await screen.shown(FIRST);
  await hold(window);
  await screen.startAfresh();

  studio.page.on('gone', () => studio.page.reload());
  const gone = next((done) => page.on('gone', done));
  const back = next((done) => studio.page.on('loaded', done));
  execFileSync('pkill', ['-KILL', '--parent', String(process.pid), 'chromium']);
  await gone;
  await back;
  await screen.shown(FIRST);
  await next((done) => window.load(coloured(SECOND)).on('loaded', done));
  await screen.shown(SECOND);
  // Nothing white. While a browser starts, not every picture can be read.
  expect(Math.max(...(await screen.brightnesses()).map(({ brightness }) => brightness))).toBeLessThan(200);
  // Where the browser would ask what the output's page may do.
  const corner = await watchFrames(displays.display, { x: 1920, y: 0, width: 480, height: 270 });
  expect(judge(await corner.still(), [SECOND])).toBeNull();
});

test('when the network process of the browser ends, pages come back and are heard again', async () => {
  const displays = await openDisplays({ displays: 2 });
  const desktop = await openShell(displays.display);
  const heard = vi.fn();
  desktop.onMessage('drawn', ({ id }) => heard(id));
  const studio = openStudio(desktop);
  studio.page.on('gone', () => studio.page.reload());
  const { window, page } = await openOutput(desktop, 2, FIRST);
  const screen = await displays.watch(1);
  await screen.shown(FIRST);
  await hold(window);
  await vi.waitFor(() => expect(heard).toHaveBeenCalledTimes(2));
  await screen.startAfresh();

  const browser = childOf(process.pid, 'chromium');
  process.kill(childOf(browser, 'network.mojom.NetworkService'), 'SIGKILL');
  await next((done) => page.on('gone', done));
  const back = window.load(coloured(FIRST));
  await vi.waitFor(() => expect(heard.mock.calls.slice(2).flat().sort()).toEqual([studio.page.id, back.id]), 10_000);
  expect(await screen.wrongFrames({ allowed: [FIRST] })).toEqual([]);
});

test('pages come back also when the process has ended that starts all others', async () => {
  const displays = await openDisplays({ displays: 2 });
  const desktop = await openShell(displays.display);
  const studio = openStudio(desktop);
  const { window, page: first } = await openOutput(desktop, 2, FIRST);
  let page = first;
  const screen = await displays.watch(1);
  await screen.shown(FIRST);

  studio.page.on('gone', () => studio.page.reload());
  process.kill(childOf(childOf(process.pid, 'chromium'), 'type=zygote'), 'SIGKILL');
  // The browser keeps one process in reserve, which would do for the first page.
  for (const colour of [SECOND, FIRST, SECOND]) {
    const gone = next((done) => page.on('gone', done));
    page.end();
    await gone;
    page = window.load(coloured(colour));
    await screen.shown(colour);
  }
});

test('a question is asked again when its page has crashed', async () => {
  const port = await freePort();
  vi.stubEnv('ORVELLA_DEBUG_PORT', String(port));
  const displays = await openDisplays({ displays: 1 });
  const desktop = await openShell(displays.display);
  const buttons = ['Reload the studio', 'Quit'];
  const answer = desktop.ask({ kind: 'error', title: 'Test', message: 'It keeps crashing', buttons, preset: 0, dismissed: 0 });
  const asking = async () => {
    const find = async () => (await joinBrowser(port)).pages().find((page) => page.url().startsWith('http://ask.localhost/'));
    return vi.waitUntil(find, { timeout: 10_000, interval: 500 });
  };

  const page = await asking();
  const crashed = next((done) => page.on('crash', done));
  const session = await page.context().newCDPSession(page);
  session.send('Page.crash').catch(() => {});
  await crashed;
  await clickInShell(await asking(), 'button', 'Quit');
  expect(await answer).toBe(1);
});

test('no page but the studio looks into folders or makes one', async () => {
  const displays = await openDisplays({ displays: 2 });
  const desktop = await openShell(displays.display);
  /** Those that have sent something: before, a page may not hear what it is asked. */
  const heard = new Set<Page>();
  desktop.onMessage('drawn', (from) => heard.add(from));
  const studio = openStudio(desktop);
  const { page } = await openOutput(desktop, 2, FIRST);
  const ask = async (from: Page, ...call: string[]) => {
    await vi.waitUntil(() => heard.has(from), 10_000);
    const answered = next((done) => desktop.onMessage('answered', done));
    from.send('ask', ...call);
    return (await answered)[1];
  };
  expect(await ask(page, 'shell:readFolder', tmpdir())).toBe('Not allowed from this window');
  expect(await ask(page, 'shell:makeFolder', '/proc', 'church')).toBe('Not allowed from this window');
  expect(await ask(studio.page, 'shell:readFolder', tmpdir())).toBe('done');
});

test('a lost display takes its output away from the studio, and gives it back', async () => {
  const displays = await openDisplays({ displays: 2 });
  const desktop = await openShell(displays.display);
  const studio = openStudio(desktop);
  const { window } = await openOutput(desktop, 2, FIRST);
  await (await displays.watch(1)).shown(FIRST);
  const desk = await watchFrames(displays.display, studio.bounds());

  const closed = next((done) => window.on('closed', done));
  await displays.unplug(1);
  expect(await closed).toEqual(['display']);
  await vi.waitFor(() => expect(desktop.displays()).toHaveLength(1));
  // The system throws the lost window over the operator's display before anybody can close it, and leaves the studio bare until it draws again.
  const covered = (await desk.wrongFrames({ allowed: [STUDIO, BARE_WINDOW] })).reduce((frames, { count }) => frames + count, 0);
  expect(covered).toBeLessThanOrEqual(1);
  expect(studio.alive).toBe(true);

  await displays.plug(1);
  await vi.waitFor(() => expect(desktop.displays().map(({ id }) => id)).toEqual([1, 2]));
  await openOutput(desktop, 2, SECOND);
  await (await displays.watch(1)).shown(SECOND);
});

test('an output stays on its display when that comes back at another place', async () => {
  const displays = await openDisplays({ displays: 3, names: ['Desk', 'Left', 'Right'] });
  const desktop = await openShell(displays.display);
  openStudio(desktop);
  const { window } = await openOutput(desktop, 2, FIRST);
  await (await displays.watch(1)).shown(FIRST);
  const closed = vi.fn();
  window.on('closed', closed);

  // Both cables change their places while the browser looks away.
  await displays.name(1, 'Right');
  await displays.name(2, 'Left');
  await displays.unplug(1);
  await vi.waitFor(() => expect(desktop.displays()).toMatchObject([{ id: 1 }, { id: 2, label: 'Left', bounds: { x: 3840 } }]));
  await (await displays.watch(2)).shown(FIRST);
  expect(closed).not.toHaveBeenCalled();
});

test('the studio closes only when the program allows it', async () => {
  const port = await freePort();
  vi.stubEnv('ORVELLA_DEBUG_PORT', String(port));
  const displays = await openDisplays({ displays: 1 });
  const desktop = await openShell(displays.display);
  const answers = [false, true];
  const mayClose = vi.fn(async () => answers.shift() ?? true);
  const studio = openStudio(desktop, mayClose);
  await next((done) => studio.on('shown', done));
  const [page] = (await joinBrowser(port)).pages();

  await page?.close({ runBeforeUnload: true });
  await vi.waitFor(() => expect(mayClose).toHaveBeenCalledTimes(1));
  // The page goes on as it was.
  expect(await page?.evaluate(() => document.readyState)).toBe('complete');
  expect(studio.alive).toBe(true);
  const closed = next((done) => studio.on('closed', done));
  await page?.close({ runBeforeUnload: true });
  expect(await closed).toEqual(['operator']);
});

test('the windows open while the key ring waits for its password', async () => {
  const getPassword = () => new Promise(() => {});
  vi.doMock('@napi-rs/keyring', () => ({
    AsyncEntry: class {
      getPassword = getPassword;
    },
  }));
  onTestFinished(() => void vi.doUnmock('@napi-rs/keyring'));
  const displays = await openDisplays({ displays: 1 });
  const desktop = await openShell(displays.display);
  // A start that had waited for it would have given it up and made a key of its own.
  expect(desktop.protect('grace')).toBeNull();
});

/** A page of one colour that does what the test tells it. */
const coloured = (colour: string) => ({ file: 'page.html', query: { colour } });

async function openShell(display: string): Promise<Desktop> {
  const folder = mkdtempSync(join(tmpdir(), 'orvella-shell-'));
  const file = (name: string) => join(folder, name);
  writeFileSync(
    file('page.html'),
    `<!doctype html><html lang="en"><meta name="color-scheme" content="dark"><title>Test</title><script>
      document.documentElement.style.background = new URLSearchParams(location.search).get('colour');
      link.send('drawn');
      const tell = (answer) => link.send('answered', answer);
      link.on('ask', (...call) => link.call(...call).then(() => tell('done'), ({ message }) => tell(message)));
      link.on('hang', (ms) => { for (const end = Date.now() + ms; Date.now() < end; ) ; });
    </script>`,
  );
  writeFileSync(file('bridge.js'), 'window.link = pageLink;');
  vi.stubEnv('DISPLAY', display);

  const built = fileURLToPath(new URL('../../dist/shell', import.meta.url));
  let ended = () => {};
  const end = new Promise<void>((resolve) => {
    ended = resolve;
  });
  const desktop = await startDesktop({
    claim: null,
    folder,
    pages: folder,
    shell: built,
    environment: process.env,
    crashes: file('crashes'),
    bridge: file('bridge.js'),
    switches: [],
    development: false,
    log: (level, line) => console.log(level, line),
    onEnd: ended,
  });
  onTestFinished(async () => {
    desktop.quit();
    await end;
    await removeFolder(folder);
  });
  return desktop;
}

function openStudio(desktop: Desktop, mayClose = async () => true) {
  const size = { width: 1440, height: 900 };
  return desktop.openStudio({ page: coloured(STUDIO), title: 'Studio', size, least: { width: 1100, height: 700 }, mayClose });
}

async function openOutput(desktop: Desktop, display: number, colour: string) {
  const window = desktop.openOutput({ id: `on-${display}`, title: 'Output', place: { fullScreenOn: display } });
  const page = window.load(coloured(colour));
  await next((done) => page.on('loaded', done));
  return { window, page };
}

/** The newest process of this kind that another has started. */
const childOf = (parent: number, kind: string): number =>
  Number(execFileSync('pgrep', ['--newest', '--parent', String(parent), '--full', kind], { encoding: 'utf8' }));

async function hold(window: OutputWindow): Promise<void> {
  // A capture that takes too long is given up.
  await window.hold(await vi.waitUntil(() => window.capture(), { timeout: 10_000 }));
}

/** What an event tells the next time that it happens. */
function next<About extends unknown[]>(listen: (done: (...about: About) => void) => unknown): Promise<About> {
  return new Promise((resolve) => listen((...about) => resolve(about)));
}
