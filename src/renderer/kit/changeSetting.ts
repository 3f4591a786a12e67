import type { SettingChange } from '../../bridge/calls/settings.ts';
import { DEFAULT_SETTINGS, type Settings } from '../../shared/library/settings.ts';
import { actOk, useStudio } from './studio.ts';

let saving: Promise<unknown> = Promise.resolve();

/**
 * For lists that are saved whole, each made out of the newest. One after the other: a change that is made before the last one is saved would else
 * take that one back. False when it was refused.
 */
export function changeSetting(next: (now: Settings) => SettingChange): Promise<boolean> {
  const saved = saving.then(() => actOk(() => orv.settings.set(...next(useStudio.getState().state?.settings ?? DEFAULT_SETTINGS))));
  saving = saved;
  return saved;
}
