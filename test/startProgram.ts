import { mkdtempSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { Database } from 'better-sqlite3';
import { onTestFinished, vi } from 'vitest';
import { type Link, typedLink } from '../src/bridge/Link.ts';
import type { Orv } from '../src/bridge/orv.ts';
import { createOrv } from '../src/bridge/orv.ts';
import { createOrvOutput, type OrvOutput } from '../src/bridge/orvOutput.ts';
import type { Display } from '../src/desktop/desktop.ts';
import { findLibraryDamage } from '../src/main/app/library.ts';
import { startOrSayWhy } from '../src/main/app/start.ts';
import { loadEnv } from '../src/main/base/environment.ts';
import { Log } from '../src/main/base/log.ts';
import { libraryDamage } from '../src/main/library/libraryDamage.ts';
import { openDatabase } from '../src/main/library/openDatabase.ts';
import { OutputsRepo } from '../src/main/library/records/OutputsRepo.ts';
import { OUTPUT_DEFAULTS } from '../src/shared/library/outputs.ts';
import { inThisThread } from './inThisThread.ts';
import { removeFolder } from './removeFolder.ts';
import { SMALL_MODELS } from './smallModels.ts';
import { TestClock } from './TestClock.ts';
import { TestDesktop } from './TestDesktop.ts';
import type { TestPage } from './TestPage.ts';

const APPLICATION = fileURLToPath(new URL('..', import.meta.url));

const display = (id: number, label: string, x: number): Display => ({
  id,
  label,
  bounds: { x, y: 0, width: 1920, height: 1080 },
  scaleFactor: 1,
  primary: x === 0,
});
export const BOOTH = display(1, 'Booth', 0);
export const PROJECTOR = display(2, 'Projector', 1920);

const NOBODY = 'http://127.0.0.1:9';
/** Tests ask nobody outside this computer: a service without a stand-in of the test's own is away. */
const AWAY = {
  ANTHROPIC_BASE_URL: NOBODY,
  DEEPGRAM_URL: NOBODY,
  EBIBLE_URL: NOBODY,
  API_BIBLE_URL: NOBODY,
  API_BIBLE_FUMS_URL: NOBODY,
  MERIDEX_PRESENTER_API: NOBODY,
  ORVELLA_MODEL_URL: NOBODY,
};

/** The whole main process, until the test ends. Another start on the same folder finds what this one has stored. */
export async function startProgram(desktop?: TestDesktop, folder?: string, environment?: NodeJS.ProcessEnv) {
  const { quit, ...given } = beforeStart(desktop, folder, environment);
  const obstacle = findLibraryDamage(given, inThisThread({ libraryDamage }));
  await startOrSayWhy(given, obstacle);
  return { desktop: given.desktop, clock: given.clock, log: given.log, folder: given.folder, quit };
}

/** For tests that start the program themselves, to hold its parts. */
export function beforeStart(desktop = new TestDesktop([BOOTH, PROJECTOR]), folder = usedFolder(), environment: NodeJS.ProcessEnv = {}) {
  vi.stubEnv('LANGUAGE', 'en');
  const clock = new TestClock();
  const log = new Log({ folder, clock, console: { info() {}, error() {} } });
  const gpu = { preference: 'high-performance', running: 'high-performance' } as const;
  Object.assign(environment, { ...AWAY, ...environment });
  const surroundings = { environment, fileKeys: {} };
  loadEnv(join(folder, '.env'), surroundings, log);
  const quit = () => {
    desktop.quit();
    return desktop.ended;
  };
  onTestFinished(quit);
  const process = {
    application: APPLICATION,
    ...surroundings,
    startedAt: 0,
    speechModels: SMALL_MODELS,
    version: '1.0.0',
    packaged: true,
    gpu,
  };
  return { desktop, clock, log, folder, quit, ...process };
}

/** A data folder as the very first start finds it. It is gone when the test ends. */
export function emptyFolder(): string {
  const folder = mkdtempSync(join(tmpdir(), 'orvella-'));
  onTestFinished(() => removeFolder(folder));
  return folder;
}

/** The one of a church whose output the tests know by its id. `fill` puts more into its library. */
export function usedFolder(fill = (_db: Database): void => {}): string {
  const folder = emptyFolder();
  const { db } = openDatabase(join(folder, 'library/orvella.db'));
  const place = { displayId: null, displayLabel: null, mode: 'fullscreen', position: 0 } as const;
  new OutputsRepo(db).insert({ ...OUTPUT_DEFAULTS, ...place, id: 'main', name: 'Main projector', kind: 'audience', enabled: true });
  fill(db);
  db.close();
  return folder;
}

/** Loads the studio's page and gives what its scripts have. */
export const studioPage = (desktop: TestDesktop): Orv => createOrv(load(desktop, desktop.studio.page));

/** The same for an output's page. */
export function outputPage(desktop: TestDesktop, id = 'main'): OrvOutput {
  const { page } = desktop.output(id);
  return createOrvOutput(load(desktop, page), new URL(page.address));
}

function load(desktop: TestDesktop, page: TestPage): Link {
  const inside = desktop.inPage(page);
  inside.load();
  return typedLink(inside);
}
