import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { devices } from 'playwright-core';
import type { Orv } from '../src/bridge/orv.ts';
import { openChurch } from '../test/church.ts';
import { freePorts } from '../test/freePorts.ts';
import { launchBrowser } from '../test/launchBrowser.ts';
import { readFrames } from '../test/rig/readFrames.ts';
import { TestClock } from '../test/TestClock.ts';
import { changesSince, collect, median } from './changes.ts';
import { startBooth } from './startBooth.ts';

declare const orv: Orv;

const TAPS = 30;
const rest = (ms: number) => new Promise((done) => setTimeout(done, ms));
const print = (what: string, figure: string, wanted: string) => console.log(`${what.padEnd(56)}${figure.padStart(8)}   wanted ${wanted}`);

const folder = mkdtempSync(join(tmpdir(), 'orvella-bench-'));
(await openChurch(folder, new TestClock())).close();
const booth = await startBooth(folder);
const { joined, page: studio } = await booth.joinStudio();
const port = await freePorts();
const pin = await studio.evaluate(async (chosen) => {
  await orv.settings.set('remote.port', chosen);
  await orv.settings.set('remote.enabled', true);
  await orv.show.preview({ serviceItemId: 'grace' });
  await orv.show.goLive();
  return (await orv.getState()).settings['remote.pin'];
}, port);

const browser = await launchBrowser({ port });
const phone = await (await browser.newContext({ ...devices['Pixel 7'], locale: 'en-GB' })).newPage();
let loaded = 0;
phone.on('response', async (response) => {
  const { length } = await response.body();
  loaded += length;
});
await phone.goto(`http://booth.test/?pin=${pin}`);
await phone.getByText('1/6').waitFor();
await rest(1000);
print('first load of the phone page', `${Math.round(loaded / 1000)} KB`, 'under 500 KB');

const watching = new AbortController();
const seen = collect(readFrames(booth.display, booth.wall, watching.signal));
await rest(2000);
const waits: number[] = [];
for (let tap = 0; tap < TAPS; tap++) {
  const tappedAt = Date.now();
  await phone.getByRole('button', { name: tap % 2 ? 'Prev' : 'Next' }).tap();
  await rest(700);
  waits.push((changesSince(seen, tappedAt)[0] ?? Number.NaN) - tappedAt);
}
watching.abort();
print('tap on a phone to first changed pixel on the wall', `${median(waits)} ms`, 'under 150 ms');

const returns: number[] = [];
for (let round = 0; round < 3; round++) {
  await studio.evaluate(() => orv.settings.set('remote.enabled', false));
  // By now it tries seldom.
  await rest(9000);
  await studio.evaluate(() => orv.settings.set('remote.enabled', true));
  await studio.waitForFunction(async () => (await orv.getState()).remote.running);
  const backAt = Date.now();
  await phone.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await phone.getByRole('status').getByText('Connected', { exact: true }).waitFor({ state: 'attached' });
  returns.push(Date.now() - backAt);
}
print('computer is back and somebody looks at the phone', `${median(returns)} ms`, 'under 1000 ms');

await browser.close();
await joined.close();
await booth.end();
rmSync(folder, { recursive: true, maxRetries: 10 });
