import type { SettingKey, Settings } from '../../shared/library/settings.ts';

/** A key with a value that it may have. */
export type SettingChange<K extends SettingKey = SettingKey> = { [One in K]: [key: One, value: Settings[One]] }[K];

export interface SettingsCalls {
  /** `holdLive` leaves Live in its look, when the change would give it another theme, until that is applied there. */
  'settings.set'(...change: [...change: SettingChange, options?: { holdLive?: boolean }]): void;
}
