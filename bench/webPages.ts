/*
 * Measures a web page shown on an output: how many pictures a second get through, and how long a
 * press in the monitor takes to show. A small local server gives two pages, one that keeps
 * changing its colour and one that changes it at each press. Each goes live and settles, then the
 * output is watched, and the changes seen are counted or matched with the times of the presses.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { createServer } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import type { Orv } from '../src/bridge/orv.ts';
import { freePort } from '../test/joinBrowser.ts';
import { readFrames } from '../test/rig/readFrames.ts';
import { changesSince, collect, median } from './changes.ts';
import { startBooth } from './startBooth.ts';

declare const orv: Orv;

const WATCHED_MS = 5000;
const CLICKS = 12;
const CLICK_EVERY_MS = 600;

const rest = (ms: number) => new Promise((done) => setTimeout(done, ms));

/** The first is another one in each picture, the second after each press. */
const PAGES: Readonly<Record<string, string>> = {
  '/moving': `<body><script>
let n = 0;
const draw = () => { document.body.style.background = 'hsl(' + (n += 37) + ' 90% 50%)'; requestAnimationFrame(draw); };
draw();
</script>`,
  '/pressed': `<body style="background:#000"><script>
let n = 0;
addEventListener('mousedown', () => { document.body.style.background = ++n % 2 ? '#fff' : '#000'; });
</script>`,
};
const sitePort = await freePort();
const site = createServer(({ url = '' }, response) => {
  response.setHeader('Content-Type', 'text/html');
  response.end(`<!doctype html>${PAGES[url] ?? ''}`);
}).listen(sitePort, '127.0.0.1');

const folder = mkdtempSync(join(tmpdir(), 'orvella-bench-'));
const booth = await startBooth(join(folder, 'data'));

/** Nobody stays joined, who would get every picture, too. */
async function inStudio(work: (studio: Page) => Promise<void>): Promise<void> {
  const { joined, page } = await booth.joinStudio();
  await work(page);
  await joined.close();
}
const goLive = (path: string) =>
  inStudio((studio) =>
    studio.evaluate(async (url) => {
      await orv.show.preview({ draft: { type: 'web', url, title: '', themeId: null, advanceEverySec: null } });
      await orv.show.goLive();
    }, `http://127.0.0.1:${sitePort}${path}`),
  );
const watch = () => {
  const watching = new AbortController();
  return { seen: collect(readFrames(booth.display, booth.wall, watching.signal)), stop: () => watching.abort() };
};

await goLive('/moving');
await rest(5000);
const moving = watch();
await rest(1000);
/**
 * Counting begins a second after watching does, so the start of the reading is left out; 125
 * changes in the 5 seconds give 25.0.
 */
const from = Date.now();
await rest(WATCHED_MS);
moving.stop();
const pictures = changesSince(moving.seen, from).length / (WATCHED_MS / 1000);
console.log(`A moving page on an output, pictures a second (wanted: 25)   ${pictures.toFixed(1)}`);

await goLive('/pressed');
await rest(4000);
const pressed = watch();
await rest(1000);
/**
 * Two seconds ahead, which leaves time to join the studio and hand over the times before the first
 * press is due.
 */
const begun = Date.now() + 2000;
const presses = Array.from({ length: CLICKS }, (_, n) => begun + n * CLICK_EVERY_MS);
await inStudio((studio) =>
  studio.evaluate((times) => {
    const at = { x: 900, y: 500, modifiers: [], clickCount: 1 };
    const press = () => {
      orv.browserInput({ type: 'mouseDown', button: 'left', ...at });
      orv.browserInput({ type: 'mouseUp', button: 'left', ...at });
    };
    // The times are absolute, so each delay is worked out in the page at the moment of scheduling.
    // The evaluate does not wait for the timers, which run on in the studio.
    for (const time of times) setTimeout(press, time - Date.now());
  }, presses),
);
// The last press is due 6,600 ms after begun and this waits until 8,200, which leaves it 1,600 ms
// to show.
await rest(begun - Date.now() + CLICKS * CLICK_EVERY_MS + 1000);
pressed.stop();
/**
 * A press that no change follows gives NaN, and then the maximum is NaN, too.
 */
const waits = presses.map((at) => (changesSince(pressed.seen, at)[0] ?? Number.NaN) - at);
console.log(`A press in the monitor until the output shows it, ms (wanted: 250)   ${median(waits)}, at most ${Math.max(...waits)}`);

await booth.end();
site.close();
rmSync(folder, { recursive: true, force: true, maxRetries: 10 });
