import { mkdtempSync, readFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { claimFolder } from '../../desktop/claimFolder.ts';
import { findProgram } from '../../desktop/findPrograms.mjs';
import { startDesktop } from '../../desktop/startDesktop.ts';
import { failure } from '../../i18n/said.ts';
import { WHISPER_MODELS } from '../../shared/listening/whisperModels.ts';
import { systemClock } from '../base/clock.ts';
import { dataFolder, openDataFolder } from '../base/dataFolder.ts';
import { envFiles, loadEnv } from '../base/environment.ts';
import { systemLanguages } from '../base/Language.ts';
import { Log } from '../base/log.ts';
import { applyGpuPreference, readGpuPreference, SWITCHES } from './gpuPreference.ts';
import { keepRunning } from './keepRunning.ts';
import { findLibraryDamage } from './library.ts';
import { startOrSayWhy } from './start.ts';

const application = fileURLToPath(new URL('../..', import.meta.url));
const wanted = dataFolder(process.env);
/** Before the settings files are read: a restart reads them again. */
const environment = { ...process.env };

const development = environment.ORVELLA_DEVELOPMENT === '1';

const claim = await claimFolder(wanted);
if (claim === 'running') {
  console.log('Orvella is already running');
  process.exit();
}
const blocked = claim === 'silent' ? failure('errors.otherCopySilent') : whyClosed(wanted);
/** When the program may not use its own, it says so from another one, and ends. */
const folder = blocked ? mkdtempSync(join(tmpdir(), 'orvella-')) : wanted;

const preference = readGpuPreference(folder);
const running = applyGpuPreference(preference, process.argv);
const { version } = JSON.parse(readFileSync(join(application, 'package.json'), 'utf8'));
const log = new Log({ folder, clock: systemClock, console });

keepRunning(process, log);
log.info(`Orvella ${version} starting (Node ${process.versions.node}, ${process.platform} ${process.arch})`);
const surroundings = { environment: process.env, fileKeys: {} };
for (const file of envFiles(application, folder)) loadEnv(file, surroundings, log);
// An installed program brings its ffmpeg along. Run from its sources it takes the machine's, unless the settings name one.
process.env.ORVELLA_FFMPEG ||= findProgram('ffmpeg') ?? '';

const obstacle = blocked ? Promise.resolve(blocked) : findLibraryDamage({ application, folder, log });
const starting = startDesktop({
  claim: claim === 'silent' ? null : claim,
  folder,
  pages: join(application, 'dist/renderer'),
  shell: join(application, 'dist/shell'),
  bridge: join(application, 'dist/shell/bridge.js'),
  environment,
  crashes: log.crashDumps,
  // By itself the browser tells its pages only of languages that it speaks.
  switches: [`--${SWITCHES[running]}`, `--accept-lang=${systemLanguages().join()}`],
  development,
  log: (level, line) => log.write(level, line),
  onEnd: () => process.exit(),
});
// Without a window there is no other place to say why.
const desktop = await starting.catch((error: Error) => {
  log.error(error.message);
  process.exit(1);
});
// Ctrl+C in the terminal, the end of the session: as if the operator had quit.
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.on(signal, () => desktop.quit());
await startOrSayWhy(
  {
    desktop,
    clock: systemClock,
    log,
    folder,
    application,
    ...surroundings,
    packaged: !development,
    startedAt: performance.timeOrigin,
    speechModels: WHISPER_MODELS,
    version,
    gpu: { preference, running },
  },
  obstacle,
);

function whyClosed(folder: string): Error | null {
  const reason = openDataFolder(folder);
  return reason === null ? null : failure('errors.folderNotWritable', { folder, reason });
}
