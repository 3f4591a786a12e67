import type { SettingChange } from '../../bridge/calls/settings.ts';
import { DEFAULT_SETTINGS, type Settings } from '../../shared/library/settings.ts';
import { useStudio } from './studio.ts';

let lastChange: Promise<unknown> = Promise.resolve();

/** For lists that are saved whole: each change waits for the one before it and begins with what that has left. */
export function changeSetting(next: (now: Settings) => SettingChange): Promise<void> {
  const saved = lastChange.then(() => orv.settings.set(...next(useStudio.getState().state?.settings ?? DEFAULT_SETTINGS)));
  // Whoever asked for it hears of a failure.
  lastChange = saved.catch(() => null);
  return saved;
}
