import { failure } from '../../i18n/said.ts';
import type { SettingsRepoNeeds } from '../library/SettingsRepo.ts';
import type { Parts } from './parts.ts';

export const settingsNeeds = ({ db }: Parts): SettingsRepoNeeds => ({
  db,
  // Nothing on this computer protects a secret: none is kept, and whoever gives one is told so.
  secret: () => null,
  keepSecret: (_name, value) => {
    if (value !== null) throw failure('errors.keyNotProtected');
  },
});
