/*
 * Feeds one named NDI output from a browser that runs without a window of ours to watch it. Orders
 * from the main process go to `host`, which opens the sender and the browser through the functions
 * given here, has PNG pictures read in a separate worker thread, and tells its news back. The
 * sender and the browser share one size and one choice of ground, so that their pictures match.
 */
import { mkdirSync, readdirSync, rmSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { Worker } from 'node:worker_threads';
import { childEnvironment } from '../../desktop/childEnvironment.ts';
import { FeedBrowser } from '../../desktop/feed/FeedBrowser.ts';
import { findBrowser } from '../../desktop/findPrograms.mjs';
import { systemClock } from '../base/clock.ts';
import { WorkerThread } from '../base/WorkerThread.ts';
import type { NdiFeedNews, NdiFeedOrder } from '../video/ndi/feedOrders.ts';
import { NdiFeedHost } from '../video/ndi/NdiFeedHost.ts';
import { NdiRuntime } from '../video/ndi/NdiRuntime.ts';
import { NdiSender } from '../video/ndi/NdiSender.ts';
import { PacedSender } from '../video/ndi/PacedSender.ts';
import type { readPng } from '../video/ndi/readPng.ts';
import { takeOrders, tellMain } from '../video/takeOrders.ts';

const SIZE = { width: 1920, height: 1080 };

const [, script = ''] = process.argv;
const [library = '', name = '', ground, folder = ''] = process.argv.slice(2);
/**
 * The process id names the folder, which is how `clearFolder` can later tell whether its owner
 * still runs.
 */
const profile = join(folder, String(process.pid));
const transparent = ground === 'transparent';
const runtime = new NdiRuntime(library);
const reader = new WorkerThread<{ readPng: typeof readPng }>(() => new Worker(join(dirname(script), 'pngRead.js')));
const host = new NdiFeedHost({
  // The library is asked for only when a sender is wanted, so a failure to load it surfaces here.
  openSender: (needs) =>
    new PacedSender({ ...needs, clock: systemClock, sender: new NdiSender(runtime.requireNdi(), name), size: SIZE, transparent }),
  openBrowser(needs) {
    clearFolder();
    const program = findBrowser();
    if (!program) throw new Error('No browser is installed here');
    return new FeedBrowser({
      ...needs,
      program,
      profile,
      environment: childEnvironment(process.env),
      size: SIZE,
      transparent,
      // A browser that ends becomes an error in this process.
      onEnd(why) {
        throw new Error(why);
      },
    });
  },
  readPng: (png) => reader.ask('readPng', png),
  tell: tellMain<NdiFeedNews>,
});
takeOrders<NdiFeedOrder, never>({
  order: (order) => host.order(order),
  // Nobody watches it here.
  show() {},
  // The host ends before the library it sends through, and the profile goes last, once the browser
  // is done with it.
  async end() {
    await host.end();
    runtime.shutdownNdi();
    remove(profile);
  },
});

/** Nothing in the browser's folder is worth keeping. Those that were killed have left theirs. */
function clearFolder(): void {
  mkdirSync(folder, { recursive: true });
  // A name that is no number becomes NaN, which `process.kill` refuses, so that entry is removed
  // as well.
  for (const left of readdirSync(folder)) if (!isRunning(Number(left))) remove(join(folder, left));
}

/** Its browser may hold it a moment longer. */
function remove(path: string): void {
  rmSync(path, { recursive: true, force: true, maxRetries: 10 });
}

function isRunning(id: number): boolean {
  try {
    // Signal 0 ends nothing: it only asks whether the process exists, and throws if not.
    return process.kill(id, 0);
  } catch {
    return false;
  }
}
