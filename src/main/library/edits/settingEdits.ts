import { settingLabel } from '../../../shared/library/settingLabel.ts';
import type { SettingKey, Settings } from '../../../shared/library/settings.ts';
import type { SettingsRepo } from '../records/SettingsRepo.ts';
import type { History } from './History.ts';

export interface SettingEditsNeeds {
  history: History;
  settings: SettingsRepo;
}

export const settingEdits = ({ history, settings }: SettingEditsNeeds) => ({
  /** For settings that are not quiet. A list counts as changed whenever it is set. */
  setSetting<K extends SettingKey>(key: K, value: Settings[K]): void {
    const before = settings.get(key);
    if (value === before) return;
    history.perform({
      label: settingLabel(key, value),
      apply: () => settings.set(key, value),
      revert: () => settings.set(key, before),
    });
  },
});
