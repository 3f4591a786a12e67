import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Orv } from '../src/bridge/orv.ts';
import { openChurch } from '../test/church.ts';
import { freePorts } from '../test/freePorts.ts';
import { launchBrowser } from '../test/launchBrowser.ts';
import { makeFilm } from '../test/makeFilm.ts';
import { readFrames } from '../test/rig/readFrames.ts';
import { TestClock } from '../test/TestClock.ts';
import { changesSince, collect, median } from './changes.ts';
import { startBooth } from './startBooth.ts';

declare const orv: Orv;

const rest = (ms: number) => new Promise((done) => setTimeout(done, ms));
const print = (what: string, ms: number, wanted: string) => console.log(`${what.padEnd(56)}${ms} ms   wanted ${wanted}`);

const folder = mkdtempSync(join(tmpdir(), 'orvella-bench-'));
(await openChurch(join(folder, 'data'), new TestClock())).close();
/** What the phone's camera sees: black and white in turn, a second each. */
const seenByPhone = join(folder, 'camera.mjpeg');
makeFilm(seenByPhone, "color=black:s=1920x1080:r=30:d=2,drawbox=c=white:t=fill:enable='gte(t,1)'");

const booth = await startBooth(join(folder, 'data'));
const { joined, page: studio } = await booth.joinStudio();
const port = await freePorts();
const pin = await studio.evaluate(async (chosen) => {
  await orv.settings.set('remote.port', chosen);
  await orv.settings.set('remote.enabled', true);
  return (await orv.getState()).settings['remote.pin'];
}, port);
await studio.waitForFunction(async () => (await orv.getState()).remote.running);

const browser = await launchBrowser({ port }, ['--use-fake-device-for-media-stream', `--use-file-for-fake-video-capture=${seenByPhone}`]);
const context = await browser.newContext({ ignoreHTTPSErrors: true, permissions: ['camera', 'microphone'], locale: 'en-GB' });
const phone = await context.newPage();
await phone.goto(`https://127.0.0.1:${port + 1}/cast`);
await phone.getByLabel('PIN').fill(pin);
await phone.getByRole('button', { name: 'Pair' }).click();
await phone.getByRole('button', { name: 'Share the camera' }).click();
await phone.getByText('Ready').waitFor();

const watching = new AbortController();
const seen = collect(readFrames(booth.display, booth.wall, watching.signal));
await rest(2000);
const putOnAt = Date.now();
await studio.evaluate(async () => {
  const [cast] = (await orv.getState()).liveInputs;
  if (cast) await orv.layers.set('media', { kind: 'live', ...cast, fit: 'cover' });
});
await rest(6000);
print('a cast is put on a layer until the wall shows it', (changesSince(seen, putOnAt)[0] ?? Number.NaN) - putOnAt, 'under 2000 ms');

/** When the phone itself saw black turn to white, or white to black. */
const turns = await phone.evaluate(async () => {
  const preview = document.querySelector('video');
  const pen = new OffscreenCanvas(1, 1).getContext('2d', { willReadFrequently: true });
  const found: number[] = [];
  for (let last = -1; preview && pen && found.length < 11; ) {
    await new Promise((next) => preview.requestVideoFrameCallback(next));
    pen.drawImage(preview, 0, 0, 1, 1);
    const light = Math.round((pen.getImageData(0, 0, 1, 1).data[0] ?? 0) / 255);
    if (light !== last) found.push(Date.now());
    last = light;
  }
  return found.slice(1);
});
await rest(1000);
watching.abort();
const delays = turns.map((at) => (changesSince(seen, at)[0] ?? Number.NaN) - at);
print('what the phone sees until the wall shows it', median(delays), 'under 300 ms');

await browser.close();
await joined.close();
await booth.end();
rmSync(folder, { recursive: true, force: true, maxRetries: 10 });
