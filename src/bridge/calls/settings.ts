import type { SettingKey, Settings } from '../../shared/library/settings.ts';

/** A key with a value that it may have. */
export type SettingChange<K extends SettingKey = SettingKey> = { [One in K]: [key: One, value: Settings[One]] }[K];

export interface SettingsCalls {
  'settings.set'(...change: SettingChange): void;
}
