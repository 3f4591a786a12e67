import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { Orv } from '../src/bridge/orv.ts';
import { NdiRuntime } from '../src/main/video/ndi/NdiRuntime.ts';
import { NdiSender } from '../src/main/video/ndi/NdiSender.ts';
import { buildNdi } from '../test/ndi/buildNdi.ts';
import { type Frame, readFrames } from '../test/rig/readFrames.ts';
import { collect, median } from './changes.ts';
import { startBooth } from './startBooth.ts';

declare const orv: Orv;

const FRAME_MS = 1000 / 30;
const CHANGES = 24;
/** Changes before those that count. */
const WARM_UP = 4;
/** From one colour to the next. */
const EVERY_FRAMES = 15;

const rest = (ms: number) => new Promise((done) => setTimeout(done, ms));

const folder = mkdtempSync(join(tmpdir(), 'orvella-bench-'));
const library = buildNdi(folder);
const [watcher, longest] = [join(folder, 'watchLoop.mjs'), join(folder, 'longest')];
// Runs in the main process, which writes down how long its loop was held in each second.
writeFileSync(
  watcher,
  `import { appendFileSync } from 'node:fs';
import { monitorEventLoopDelay } from 'node:perf_hooks';
const loop = monitorEventLoopDelay({ resolution: 1 });
loop.enable();
setInterval(() => { appendFileSync(${JSON.stringify(longest)}, loop.max / 1e6 + '\\n'); loop.reset(); }, 1000).unref();`,
);

const booth = await startBooth(join(folder, 'data'), {
  displays: 3,
  environment: { ORVELLA_NDI_LIB: library },
  node: ['--import', pathToFileURL(watcher).href],
});
const { joined, page } = await booth.joinStudio();

const runtime = new NdiRuntime(library);
const sender = new NdiSender(runtime.requireNdi(), 'Cam');
// Eight shades: one that comes late is not taken for another.
const SHADES = [0, 1, 2, 3, 4, 5, 6, 7].map((n) => 32 * n);
await page.evaluate(async () => {
  await orv.outputs.create();
  const [, second] = (await orv.getState()).outputs;
  if (second) await orv.outputs.update(second.id, { enabled: true, displayId: (await orv.getState()).displays[2]?.id ?? null });
  await orv.layers.set('media', { kind: 'live', source: 'ndi', id: 'BOOTH (Cam)', name: 'Cam', fit: 'cover' });
});

// As long as it is joined, it would get every picture, too, and hold up the pages.
await joined.close();
const areas = booth.walls;
const heldSoFar = () => readFileSync(longest, 'utf8').trim().split('\n').map(Number);
const shade = ({ picture }: Frame) => picture[picture.length >> 1] ?? 0;

/** From a new colour of the source to the pixels of each output. */
async function measure(width: number, height: number): Promise<void> {
  const pictures = SHADES.map((grey) => Buffer.alloc(4 * width * height, Buffer.from([grey, grey, grey, 255])));
  const watching = new AbortController();
  const seen = areas.map((area) => collect(readFrames(booth.display, area, watching.signal)));
  const changes: { at: number; grey: number }[] = [];
  let secondsBefore = 0;
  for (let frame = 0; frame < CHANGES * EVERY_FRAMES; frame++) {
    const n = Math.floor(frame / EVERY_FRAMES);
    const place = n % SHADES.length;
    if (frame === WARM_UP * EVERY_FRAMES) secondsBefore = heldSoFar().length;
    if (frame % EVERY_FRAMES === 0 && n >= WARM_UP) changes.push({ at: Date.now(), grey: SHADES[place] ?? 0 });
    sender.send({ width, height, stride: 4 * width, data: pictures[place] ?? Buffer.alloc(0), fps: 30 });
    await rest(FRAME_MS);
  }
  const held = heldSoFar().slice(secondsBefore);
  watching.abort();

  const waits = seen.flatMap((frames) =>
    changes.map(({ at, grey }) => (frames.find((frame) => frame.at >= at && Math.abs(shade(frame) - grey) < 12)?.at ?? Number.NaN) - at),
  );
  console.log(`Source of ${height} lines to two outputs, ms (wanted: 100)   ${median(waits).toFixed(0)}, at most ${Math.max(...waits)}`);
  console.log(`Main loop held meanwhile, ms (wanted: 5)            ${median(held).toFixed(1)} in a usual second`);
}
const idle = heldSoFar().slice(-5);
console.log(`Main loop held without any source, ms               ${median(idle).toFixed(1)} in a usual second`);
await measure(1280, 720);
await measure(1920, 1080);

sender.close();
runtime.shutdownNdi();
await booth.end();
rmSync(folder, { recursive: true, force: true, maxRetries: 10 });
