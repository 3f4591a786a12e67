/*
 * Starts the program's parts inside the calling process, with a test clock, a test desktop of one
 * 1920 by 1080 display and a silent console. The caller works with the returned parts and desktop
 * and calls end last, as it closes the database.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { start } from '../src/main/app/start.ts';
import { Log } from '../src/main/base/log.ts';
import { WHISPER_MODELS } from '../src/shared/listening/whisperModels.ts';
import { TestClock } from '../test/TestClock.ts';
import { TestDesktop } from '../test/TestDesktop.ts';

/** The main process in this one, without a browser, on a new data folder. */
export function startHere() {
  // New for each call, so that no run finds the data of another.
  const folder = mkdtempSync(join(tmpdir(), 'orvella-bench-'));
  const clock = new TestClock();
  const display = { id: 1, label: 'Booth', bounds: { x: 0, y: 0, width: 1920, height: 1080 }, scaleFactor: 1, primary: true };
  const desktop = new TestDesktop([display]);
  const parts = start({
    desktop,
    clock,
    log: new Log({ folder, clock, console: { info() {}, error() {} } }),
    folder,
    application: fileURLToPath(new URL('..', import.meta.url)),
    environment: {},
    fileKeys: {},
    startedAt: 0,
    speechModels: WHISPER_MODELS,
    version: '1.0.0',
    packaged: true,
    gpu: { preference: 'high-performance', running: 'high-performance' },
  });
  const end = () => {
    parts.studio = null;
    parts.db.close();
    // After the close, since the parts were given this folder to work in.
    rmSync(folder, { recursive: true });
  };
  return { parts, desktop, end };
}
