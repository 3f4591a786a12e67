import type { AppCalls } from '../../bridge/calls/app.ts';
import type { Answers } from '../../bridge/calls.ts';
import type { AppState } from '../../bridge/state/app.ts';
import { isGpuPreference } from '../../shared/app/graphics.ts';
import { type LanguageNeeds, systemLanguages } from '../base/Language.ts';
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

export const appState = ({ app, studioGuard }: Parts): AppState => ({ app: { ...app, studioRecovered: studioGuard.recovered } });

export const appAnswers = ({ app, folder, log, publish }: Parts): Answers<AppCalls> => ({
  'app.setGpuPreference': (preference) => {
    if (!isGpuPreference(preference)) throw new Error('Unknown graphics preference');
    writeGpuPreference(folder, preference);
    app.gpu.preference = preference;
    log.info(`Graphics preference saved: ${preference} (from the next launch)`);
    publish();
  },
});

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
