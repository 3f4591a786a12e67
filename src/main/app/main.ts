import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { claimFolder } from '../../desktop/claimFolder.ts';
import { startDesktop } from '../../desktop/startDesktop.ts';
import { systemClock } from '../base/clock.ts';
import { dataFolder } from '../base/dataFolder.ts';
import { envFile, loadEnv } from '../base/environment.ts';
import { Log } from '../base/log.ts';
import { applyGpuPreference, readGpuPreference, SWITCHES } from './gpuPreference.ts';
import { keepRunning } from './keepRunning.ts';
import { startOrSayWhy } from './start.ts';

const application = fileURLToPath(new URL('../..', import.meta.url));
const folder = dataFolder(process.env);

const claim = await claimFolder(folder);
if (!claim) process.exit();

const preference = readGpuPreference(folder);
const running = applyGpuPreference(preference, process.argv);
const { version } = JSON.parse(readFileSync(join(application, 'package.json'), 'utf8'));
const log = new Log({ folder, clock: systemClock, console });

keepRunning(process, log);
log.info(`Orvella ${version} starting (Node ${process.versions.node}, ${process.platform} ${process.arch})`);
loadEnv(envFile({ packaged: false, userData: folder, application }), log);

const starting = startDesktop({
  claim,
  folder,
  pages: join(application, 'dist/renderer'),
  shell: join(application, 'dist/shell'),
  bridge: join(application, 'dist/shell/bridge.js'),
  crashes: log.crashDumps,
  switches: [`--${SWITCHES[running]}`],
  development: process.env.ORVELLA_DEVELOPMENT === '1',
  log: (level, line) => log.write(level, line),
  onEnd: () => process.exit(),
});
// Without a window there is no other place to say why.
const desktop = await starting.catch((error: Error) => {
  log.error(error.message);
  process.exit(1);
});
await startOrSayWhy({
  desktop,
  clock: systemClock,
  log,
  folder,
  application,
  startedAt: performance.timeOrigin,
  version,
  gpu: { preference, running },
});
