import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { chromium, type Page } from 'playwright-core';
import { startDisplays } from '../scripts/displays.mjs';
import type { Orv } from '../src/bridge/orv.ts';
import { openChurch } from '../test/church.ts';
import { freePort } from '../test/joinBrowser.ts';
import { readFrames } from '../test/rig/readFrames.ts';
import { TestClock } from '../test/TestClock.ts';
import { changesSince, collect, median } from './changes.ts';
import { startPlainPage } from './startPlainPage.ts';

declare const orv: Orv;

const KEYS = 30;
/** Pressed in turn; each changes the wall. */
const ARROWS = ['ArrowRight', 'ArrowLeft'] as const;
const STRAP = ['F4', 'F4'] as const;
const PLAIN_PAGE = `<body style="background: black"><script>
  onkeydown = ({ key }) => { document.body.style.background = key === 'ArrowRight' ? 'white' : 'black'; };
</script>`;

const rest = (ms: number) => new Promise((done) => setTimeout(done, ms));

const folder = mkdtempSync(join(tmpdir(), 'orvella-bench-'));
(await openChurch(folder, new TestClock())).close();
const displays = await startDisplays({ displays: 2, ground: '#000000' });
const environment = { ...process.env, DISPLAY: displays.display, ORVELLA_USER_DATA: folder };

const programPort = await freePort();
const program = spawn(process.execPath, [resolve('scripts/start.mjs')], { env: { ...environment, ORVELLA_DEBUG_PORT: `${programPort}` } });
const ours = await measure(program, programPort, 1, [ARROWS, STRAP], async (studio) => {
  await studio.evaluate(async () => {
    await orv.show.preview({ serviceItemId: 'grace' });
    await orv.show.goLive();
  });
});
const plainPort = await freePort();
const [plain = Number.NaN] = await measure(startPlainPage(PLAIN_PAGE, plainPort, folder, environment), plainPort, 0, [ARROWS]);
for (const [at, name] of ['slide', 'name strap'].entries()) {
  const ms = ours[at] ?? Number.NaN;
  const ratio = (ms / plain).toFixed(2);
  console.log(
    `key in the studio to first changed pixel on the wall, ${name}, ms   ${ms.toFixed(1)}   plain ${plain.toFixed(1)}   ratio ${ratio}`,
  );
}
await displays.stop();
rmSync(folder, { recursive: true, maxRetries: 10 });

/** From a key in the page to a change on that display, for each pair of keys. */
async function measure(
  started: ChildProcess,
  port: number,
  display: number,
  pairs: readonly (readonly [string, string])[],
  prepare?: (page: Page) => Promise<void>,
): Promise<number[]> {
  const ended = once(started, 'exit');
  await rest(6000);
  const browser = await chromium.connectOverCDP(`http://127.0.0.1:${port}`, { noDefaults: true });
  const page = browser
    .contexts()[0]
    ?.pages()
    .find((one) => /^data:|\/index\.html$/.test(one.url()));
  const wall = (await displays.list())[display];
  if (!page || !wall) throw new Error('There is no page or no wall to measure');
  await prepare?.(page);
  const watching = new AbortController();
  const seen = collect(readFrames(displays.display, wall, watching.signal));
  await rest(2000);

  const figures: number[] = [];
  for (const pair of pairs) {
    const waits: number[] = [];
    for (let n = 0; n < KEYS; n++) {
      const pressedAt = Date.now();
      await page.keyboard.press(pair[n % 2 ? 1 : 0]);
      await rest(700);
      waits.push((changesSince(seen, pressedAt)[0] ?? Number.NaN) - pressedAt);
    }
    figures.push(median(waits));
  }
  watching.abort();
  await browser.close();
  started.kill();
  await ended;
  return figures;
}
