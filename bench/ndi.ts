import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Orv } from '../src/bridge/orv.ts';
import { NdiReceiver } from '../src/main/video/ndi/NdiReceiver.ts';
import { NdiRuntime } from '../src/main/video/ndi/NdiRuntime.ts';
import { mediaUrl } from '../src/shared/library/mediaUrl.ts';
import { openChurch } from '../test/church.ts';
import { makeFilm } from '../test/makeFilm.ts';
import { buildNdi } from '../test/ndi/buildNdi.ts';
import { TestClock } from '../test/TestClock.ts';
import { programUse } from './processes.ts';
import { startBooth } from './startBooth.ts';

declare const orv: Orv;

const WATCHED_MS = 10_000;
const MB = 1_000_000;
/** For memory that grows slowly. */
const MINUTES = Number(process.env.MINUTES ?? 2);

const rest = (ms: number) => new Promise((done) => setTimeout(done, ms));

const folder = mkdtempSync(join(tmpdir(), 'orvella-bench-'));
const library = buildNdi(folder);
const film = join(folder, 'film.mp4');
makeFilm(film, 'testsrc2=s=1920x1080:r=30:d=10');
const church = await openChurch(join(folder, 'data'), new TestClock());
church.media.insert({ ...(await church.media.writeIn('film.mp4', readFileSync(film))), id: 'moving' });
church.close();

const booth = await startBooth(join(folder, 'data'), { environment: { ORVELLA_NDI_LIB: library } });
const { joined, page } = await booth.joinStudio();

await page.evaluate(async () => {
  const [output] = (await orv.getState()).outputs;
  if (output) await orv.outputs.update(output.id, { ndi: { enabled: true, name: 'Hall', alpha: true }, layerMask: 126 });
  await orv.show.liveAt('gloire', 0);
});
const runtime = new NdiRuntime(library);
/** The stand-in keeps a file for each source, named after its process. */
const sender = () => Number.parseInt(readdirSync(folder).find((name) => name.endsWith('.source')) ?? '', 10);
const receiver = new NdiReceiver(runtime.requireNdi(), 'BOOTH (Hall)');

/** Frames that came in a second, and how many of them were not like the one before. */
async function watch(ms: number): Promise<{ frames: number; pictures: number; cores: number }> {
  await rest(3000);
  const before = programUse(sender()).cpuMs;
  const from = performance.now();
  let [frames, pictures] = [0, 0];
  let last = new Uint8Array();
  while (performance.now() - from < ms) {
    const frame = receiver.capture(20);
    await rest(0);
    if (!frame) continue;
    frames++;
    if (Buffer.compare(last, frame.data) !== 0) pictures++;
    last = frame.data;
  }
  const seconds = (performance.now() - from) / 1000;
  return { frames: frames / seconds, pictures: pictures / seconds, cores: (programUse(sender()).cpuMs - before) / 1000 / seconds };
}

async function tell(what: string): Promise<void> {
  const { frames, pictures, cores } = await watch(WATCHED_MS);
  console.log(`${what.padEnd(34)}${frames.toFixed(1)} frames a second, ${pictures.toFixed(1)} of them new, ${cores.toFixed(1)} cores`);
}

await tell('A slide that stands still');
await page.evaluate(() => orv.show.message('Lunch after the service', 'ticker'));
await tell('Words that run over nothing');
await page.evaluate(() => orv.layers.clear('messages'));
const moving = { kind: 'video', mediaUrl: mediaUrl('moving', 'film.mp4'), name: 'film', fit: 'cover', loop: true } as const;
await page.evaluate((content) => orv.layers.set('media', content), moving);
await tell('A film that fills the picture');

for (let minute = 0; minute <= MINUTES; minute++) {
  const status = readFileSync(`/proc/${sender()}/status`, 'utf8');
  const own = Number(/VmRSS:\s*(\d+)/.exec(status)?.[1]) / 1000;
  console.log(
    `Memory after ${minute} minutes: sender ${own.toFixed(0)} MB, with its browser ${(programUse(sender()).bytes / MB).toFixed(0)} MB`,
  );
  if (minute < MINUTES) await watch(60_000 - 3000);
}

receiver.close();
runtime.shutdownNdi();
await joined.close();
await booth.end();
rmSync(folder, { recursive: true, force: true, maxRetries: 10 });
