import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { chromium, type Frame } from 'playwright-core';
import { startDisplays } from '../scripts/displays.mjs';
import type { Orv } from '../src/bridge/orv.ts';
import { GROUND, judge } from '../test/rig/judge.ts';
import { readFrames } from '../test/rig/readFrames.ts';
import { programUse } from './processes.ts';

declare const orv: Orv;

const PORT = '29313';
const COLOUR = '#204060';
const ROUNDS = 5;
const IDLE_MS = 20_000;

// The program as its users start it, with one output on the second display.
const displays = await startDisplays({ displays: 2, ground: GROUND });
const folder = mkdtempSync(join(tmpdir(), 'orvella-bench-'));
const program = spawn(process.execPath, [fileURLToPath(new URL('../scripts/start.mjs', import.meta.url))], {
  env: { ...process.env, DISPLAY: displays.display, ORVELLA_USER_DATA: folder, ORVELLA_DEBUG_PORT: PORT },
  stdio: 'ignore',
});
const ended = once(program, 'exit');
const browser = await until(() => chromium.connectOverCDP(`http://127.0.0.1:${PORT}`, { noDefaults: true }).catch(() => null));
const studio = await pageOf('studio.');
await studio.evaluate((color) => orv.layers.set('background', { kind: 'color', color }), COLOUR);

// Until then the last good picture is the one without it, and the program is still busy with its start.
await rest(10_000);
const used = programUse(program.pid ?? 0).cpuMs;
await rest(IDLE_MS);
print('nothing moves, % of a core', (((programUse(program.pid ?? 0).cpuMs - used) / IDLE_MS) * 100).toFixed(1));

/** When the wall showed anything but that colour. */
const wrongAt: number[] = [];
const watching = new AbortController();
watch().catch((problem) => console.error(problem));

const crashed = await measure(async (page) => {
  const devTools = await page.page().context().newCDPSession(page);
  devTools.send('Page.crash').catch(() => {});
});
const hung = await measure(async (page) => {
  const run = page.evaluate(() => {
    for (;;);
  });
  run.catch(() => {});
});
printTimes('crash to held picture, ms (100)', crashed, 'holding its last frame');
printTimes('crash to live again, ms (3000)', crashed, 'recovered in');
printTimes('hang to noticed, ms (1300)', hung, 'is not responding');
printTimes('hang to ended, ms (1900)', hung, 'ending its renderer');
printTimes('hang to live again, ms', hung, 'recovered in');
print('wrong pictures in all of this (0)', wrongAt.length);

const windows = () => browser.contexts().flatMap((context) => context.pages()).length;
const before = windows();
const reconcileMs = await studio.evaluate(async () => {
  const start = performance.now();
  for (let n = 0; n < 200; n++) await orv.outputs.windowForNow('none');
  return (performance.now() - start) / 200;
});
print('outputs looked through, nothing to do, ms', reconcileMs.toFixed(2));
print('windows opened by that (0)', windows() - before);

watching.abort();
await studio.page().close();
await ended;
await displays.stop();
rmSync(folder, { recursive: true, force: true, maxRetries: 10 });

/** Lets the output's page fail a few times; answers when. */
async function measure(fail: (page: Frame) => Promise<void>): Promise<number[]> {
  const failedAt: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    // Its failures are forgotten with that: the fourth within a minute would be the last.
    await studio.evaluate(async () => orv.outputs.reload((await orv.getState()).outputs[0]?.id));
    await rest(3000);
    const page = await pageOf('o-');
    const now = Date.now();
    failedAt.push(now);
    await fail(page);
    await until(async () => logged('recovered in', now));
  }
  return failedAt;
}

function printTimes(what: string, failedAt: number[], sign: string): void {
  const times = failedAt.map((at) => (logged(sign, at) ?? Number.NaN) - at);
  print(what, `${Math.min(...times)} to ${Math.max(...times)}`);
}

function print(what: string, figure: number | string): void {
  console.log(`${what.padEnd(48)}${figure}`);
}

/** The time of the next line in the program's log that says this. */
function logged(sign: string, since: number): number | null {
  const lines = readFileSync(join(folder, 'logs/main.log'), 'utf8').split('\n');
  const times = lines.filter((line) => line.includes(sign)).map((line) => Date.parse(line.slice(0, line.indexOf(' '))));
  return times.find((at) => at >= since) ?? null;
}

async function watch(): Promise<void> {
  const [, wall] = await displays.list();
  if (!wall) throw new Error('There is no second display');
  for await (const { at, picture } of readFrames(displays.display, wall, watching.signal)) if (judge(picture, [COLOUR])) wrongAt.push(at);
}

/** By the beginning of its name. */
function pageOf(name: string): Promise<Frame> {
  const frames = () => browser.contexts().flatMap((context) => context.pages().flatMap((page) => page.frames()));
  return until(
    async () => frames().find((frame) => frame.url().startsWith(`http://${name}`) && frame.url().includes('/index.html')) ?? null,
  );
}

async function until<T>(ask: () => Promise<T | null>): Promise<T> {
  for (;;) {
    const answer = await ask();
    if (answer !== null) return answer;
    await rest(50);
  }
}

function rest(ms: number): Promise<unknown> {
  return new Promise((resolve) => setTimeout(resolve, ms));
}
