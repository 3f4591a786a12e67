import { chmodSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Orv } from '../src/bridge/orv.ts';
import { findBrowser } from '../src/desktop/findPrograms.mjs';
import { openChurch } from '../test/church.ts';
import { giveMidi } from '../test/giveMidi.ts';
import { readFrames } from '../test/rig/readFrames.ts';
import { TestClock } from '../test/TestClock.ts';
import { changesSince, collect, median } from './changes.ts';
import { programUse } from './processes.ts';
import { startBooth } from './startBooth.ts';

declare const orv: Orv;

const METERS = 8;
const WATCHED_MS = 10_000;
const TIMES = 20;

const rest = (ms: number) => new Promise((done) => setTimeout(done, ms));

const folder = mkdtempSync(join(tmpdir(), 'orvella-bench-'));
(await openChurch(folder, new TestClock())).close();
// The browser's own stand-ins for microphones, which beep.
const browser = join(folder, 'chromium');
writeFileSync(browser, `#!/bin/sh\nexec '${findBrowser()}' --use-fake-device-for-media-stream "$@"\n`);
chmodSync(browser, 0o755);
const booth = await startBooth(folder, { environment: { CHROMIUM: browser } });
const { joined, page } = await booth.joinStudio();

/** In percent of one core. */
async function use(): Promise<number> {
  await rest(2000);
  const before = programUse(booth.pid).cpuMs;
  await rest(WATCHED_MS);
  return ((programUse(booth.pid).cpuMs - before) / WATCHED_MS) * 100;
}

const idle = await use();
await page.evaluate(async (count) => {
  const { mediaDevices } = navigator;
  const open = mediaDevices.getUserMedia.bind(mediaDevices);
  const real = (await mediaDevices.enumerateDevices()).filter(({ kind, label }) => kind === 'audioinput' && /\d/.test(label));
  const plain = { echoCancellation: false, noiseSuppression: false, autoGainControl: false };
  const openOne = (n: number) => open({ audio: { ...plain, deviceId: { exact: real[n % real.length]?.deviceId ?? '' } } });
  const devices = Array.from({ length: count }, (_, n) => ({
    kind: 'audioinput',
    deviceId: `${n}`,
    label: `Microphone ${n}`,
    groupId: '',
  }));
  const loud = new AudioContext();
  Object.assign(mediaDevices, {
    enumerateDevices: async () => devices,
    getUserMedia: async ({ audio }: { audio: { deviceId: { exact: string } } }) => {
      const { exact } = audio.deviceId;
      if (exact !== 'tone') return openOne(Number(exact));
      const room = loud.createMediaStreamDestination();
      Object.assign(window, { room });
      return room.stream;
    },
  });
  Object.assign(window, {
    bare: await Promise.all(devices.map((_, n) => openOne(n))),
    sing: () => {
      const tone = new OscillatorNode(loud);
      tone.connect(Reflect.get(window, 'room'));
      tone.start();
      return () => tone.disconnect();
    },
  });
}, METERS);
const bare = await use();
await page.evaluate(() => {
  for (const stream of Reflect.get(window, 'bare')) for (const track of stream.getTracks()) track.stop();
});
await page.getByRole('tab', { name: 'Live inputs' }).click();
await page.getByRole('meter', { name: 'Microphone 7' }).waitFor();
const metered = await use();
const percent = (value: number) => `${value.toFixed(1)} %`;
console.log(`${METERS} moving meters, of one core   ${percent(metered - idle)}   their microphones alone ${percent(bare - idle)}`);

await page.evaluate(async () => {
  Object.assign(navigator.mediaDevices, {
    enumerateDevices: async () => [{ kind: 'audioinput', deviceId: 'tone', label: 'Tone', groupId: '' }],
  });
  navigator.mediaDevices.dispatchEvent(new Event('devicechange'));
});
const meter = page.getByRole('meter', { name: 'Tone' });
await meter.waitFor();
const shown: number[] = [];
for (let n = 0; n < TIMES; n++) {
  // The bar takes its time to fall.
  await rest(4000 + Math.random() * 80);
  const wait = await meter.evaluate(async (bar) => {
    const stop = Reflect.get(window, 'sing')();
    const from = performance.now();
    while (Number(bar.ariaValueNow) < -20) await new Promise(requestAnimationFrame);
    stop();
    return performance.now() - from;
  });
  shown.push(wait);
}
console.log(`a sound until its meter shows it, ms   ${median(shown).toFixed(0)}   slowest ${Math.max(...shown).toFixed(0)}`);

const pads = await giveMidi(page);
await page.evaluate(async () => {
  const cue = { direction: 'in', message: 'note', channel: 0, args: {}, event: null, value: 127 } as const;
  await orv.settings.set('midi.mappings', [
    { ...cue, id: 'next', number: 1, action: 'next' },
    { ...cue, id: 'previous', number: 0, action: 'previous' },
  ]);
  await orv.show.preview({ serviceItemId: 'grace' });
  await orv.show.goLive();
});
const watching = new AbortController();
const seen = collect(readFrames(booth.display, booth.wall, watching.signal));
await rest(2000);
const waits: number[] = [];
for (let n = 0; n < TIMES; n++) {
  const pressedAt = Date.now();
  await pads.play(0x90, (n + 1) % 2, 100);
  await rest(700);
  waits.push((changesSince(seen, pressedAt)[0] ?? Number.NaN) - pressedAt);
}
console.log(`a pad until the wall shows the next slide, ms   ${median(waits).toFixed(0)}   slowest ${Math.max(...waits).toFixed(0)}`);

watching.abort();
await joined.close();
await booth.end();
rmSync(folder, { recursive: true, maxRetries: 10 });
