import type { ThemeCalls } from '../../bridge/calls/themes.ts';
import type { Answers } from '../../bridge/calls.ts';
import { cleanTheme } from '../../shared/library/cleanTheme.ts';
import { givenId } from './given.ts';
import type { Parts } from './parts.ts';

export const themeAnswers = ({ library }: Parts): Answers<Omit<ThemeCalls, 'themes.draft' | 'themes.applyToLive'>> => ({
  'themes.save': (theme) => library.saveTheme(cleanTheme(theme)),
  'themes.remove': (id) => library.removeTheme(givenId(id)),
  'themes.setDefault': (id) => library.setDefaultTheme(givenId(id)),
});
