import { isAbsolute } from 'node:path';
import type { SettingsCalls } from '../../bridge/calls/settings.ts';
import type { Answers } from '../../bridge/calls.ts';
import { partOf } from '../../shared/library/cleaning.ts';
import { QUIET_SETTINGS, type SettingKey, type Settings } from '../../shared/library/settings.ts';
import { cleanSettingKey, type SettingValidatorsNeeds, settingValidatorsFor } from '../../shared/library/settingValidatorsFor.ts';
import { cleanSchedules } from '../../shared/show/schedules.ts';
import type { SettingsRepoNeeds } from '../library/records/SettingsRepo.ts';
import { schedulesToSave } from './automation.ts';
import type { Parts } from './parts.ts';
import { refreshShow } from './show.ts';

export const settingsNeeds = (parts: Pick<Parts, 'db' | 'secrets'>): SettingsRepoNeeds => ({
  db: parts.db,
  secret: (name) => parts.secrets.get(name),
  keepSecret: (name, value) => (value === null ? parts.secrets.remove(name) : parts.secrets.set(name, value)),
});

const validatorsNeeds = ({ backups, themes, media, services }: Parts): SettingValidatorsNeeds => ({
  themeExists: (id) => themes.get(id) !== null,
  imageExists: (id) => media.get(id)?.kind === 'image',
  serviceExists: (id) => services.get(id) !== null,
  // Those of the church that is signed in.
  campuses: () => [],
  isAbsolutePath: isAbsolute,
  backupFolder: (value) => backups.cleanPath(value),
});

export function settingAnswers(parts: Parts): Answers<SettingsCalls> {
  const validators = settingValidatorsFor(validatorsNeeds(parts));
  return {
    'settings.set': async (given, value, options) => {
      const key = cleanSettingKey(given);
      const clean = validators[key](value);
      // Only a trial tells whether a folder can be written, and a network drive may take its time for it.
      if (key === 'backup.folder') await parts.backups.cleanFolder(clean);
      // A player without their translations finds the words of passages with the schedule.
      const saved = key === 'automation.schedules' ? await schedulesToSave(parts, cleanSchedules(value)) : clean;
      const set = () => setSetting(parts, key, saved);
      if (partOf(options).holdLive === true) await parts.show.keepLook(set);
      else set();
    },
  };
}

/** Takes a clean value. */
export function setSetting<K extends SettingKey>(parts: Parts, key: K, value: Settings[K]): void {
  const { backups, settings, library, language, log, outputWindows, showFeed } = parts;
  if (!QUIET_SETTINGS.has(key)) {
    library.setSetting(key, value);
    return;
  }
  settings.set(key, value);
  if (key === 'appearance.language') language.checkLanguage();
  // Preview and Live name the kinds of items in the program's language.
  if (key === 'appearance.language' || key === 'show.serviceId') {
    refreshShow(parts);
    showFeed.changed();
  }
  if (key.startsWith('backup.keep')) backups.prune().catch((error) => log.warn(`Deleting old backups: ${error.message}`));
  if (key.startsWith('ai.')) parts.ai.apply();
  // The sound that is heard now gets its new loudness.
  if (key.startsWith('audio.')) outputWindows.pushLayers();
}
