import type { AppCalls } from '../../bridge/calls/app.ts';
import type { Answers } from '../../bridge/calls.ts';
import type { AppState } from '../../bridge/state/app.ts';
import type { Slices } from '../../bridge/state.ts';
import { failure } from '../../i18n/said.ts';
import { gpuName, isGpuPreference } from '../../shared/app/graphics.ts';
import { type LanguageNeeds, systemLanguages } from '../base/Language.ts';
import { reasonOf } from '../base/reasonOf.ts';
import { writeGpuPreference } from './gpuPreference.ts';
import type { Parts } from './parts.ts';

export function languageNeeds(parts: Parts): LanguageNeeds {
  const { log } = parts;
  const languages = systemLanguages();
  return {
    preference: () => parts.settings.get('appearance.language'),
    systemLanguages: () => languages,
    pseudo: process.env.ORVELLA_PSEUDO_LOCALE === '1',
    warn: (line) => log.warn(line),
  };
}

export const appState = ({ app, studioGuard }: Parts): Slices<AppState> => ({
  app: () => ({ ...app, studioRecovered: studioGuard.recovered }),
});

/** The call is answered before the studio goes. */
const RESTARTS_AFTER_MS = 300;

export const appAnswers = (parts: Parts): Answers<AppCalls> => ({
  'app.openLogs': () => showLog(parts),
  'app.setGpuPreference': (preference) => {
    if (!isGpuPreference(preference)) throw new Error('Unknown graphics preference');
    const { app, folder, log, publish } = parts;
    writeGpuPreference(folder, preference);
    app.gpu.preference = preference;
    log.info(`Graphics preference saved: ${preference} (from the next launch)`);
    publish('app');
  },
  'app.restart': () => {
    if (parts.broadcaster.busy) throw failure('errors.stopBeforeRestart');
    parts.log.info('Restarting at the operator’s request');
    restartAfter(parts, RESTARTS_AFTER_MS);
  },
});

export function restartAfter({ clock, desktop }: Pick<Parts, 'clock' | 'desktop'>, ms: number): void {
  clock.after(ms, () => {
    desktop.relaunch();
    desktop.quit();
  });
}

/** Fails in the system's own words. */
export async function showLog({ desktop, log }: Parts): Promise<void> {
  const problem = await desktop.showFile(log.file);
  if (problem !== null) throw new Error(problem);
}

/** Every window, as the operator likes it or as his system is. */
export function applyTheme({ desktop, settings }: Parts): void {
  desktop.setTheme(settings.get('appearance.theme'));
}

/** For who wonders why pictures are slow. */
export async function reportGraphics({ app, desktop, log, publish }: Parts): Promise<void> {
  try {
    const { compositing, webgl, videoDecode, adapters, renderer } = await desktop.graphics();
    log.info(`Graphics: compositing ${compositing}, WebGL ${webgl}, video decode ${videoDecode}`);
    app.gpu.inUse = gpuName(renderer);
    app.gpu.adapters = adapters;
    log.info(`Graphics card: ${app.gpu.inUse ?? 'unknown'} (${adapters} adapter${adapters === 1 ? '' : 's'}; ${app.gpu.running})`);
    publish('app');
  } catch (error) {
    log.warn(`Could not read the graphics card: ${reasonOf(error)}`);
  }
}

/** The browser starts them again itself, or the page is brought back; here it is written down. */
export function logEndedProcesses({ desktop, log }: Parts): void {
  desktop.on('processGone', (kind, reason, exitCode, address) => {
    const ended =
      address === null
        ? `${kind} process gone (${reason}, exit ${exitCode})`
        : `Renderer gone (${reason}, exit ${exitCode}) for ${address}`;
    log.error(`${ended}; dumps: ${log.crashDumps}`);
  });
}
