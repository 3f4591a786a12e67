import type { ThemeCalls } from '../../bridge/calls/themes.ts';
import type { Answers } from '../../bridge/calls.ts';
import { isRecord, partOf } from '../../shared/library/cleaning.ts';
import { cleanTheme, cleanThemeDef } from '../../shared/library/cleanTheme.ts';
import { givenText } from './given.ts';
import { pushOutputs } from './outputPages.ts';
import type { Parts } from './parts.ts';

export function themeAnswers(parts: Parts): Answers<ThemeCalls> {
  const { themes, library, show, log } = parts;
  return {
    'themes.save': (given, options) => {
      const theme = cleanTheme(given);
      const stored = themes.get(theme.id ?? '');
      if (stored && partOf(options).holdLive === true) show.holdLive(stored);
      const id = library.saveTheme(theme);
      log.inBackground('Showing the saved theme', show.draftTheme(id, null, null));
      return id;
    },
    'themes.remove': (id) => library.removeTheme(givenText(id)),
    'themes.setDefault': (id) => library.setDefaultTheme(givenText(id)),
    'themes.draft': (given, def) => {
      const id = givenText(given);
      return show.draftTheme(id, isRecord(def) ? cleanThemeDef(def) : null, themes.get(id));
    },
    'themes.applyToLive': async (id) => {
      await show.applyToLive(typeof id === 'string' ? id : undefined);
      // It may be the theme of one output alone: then the live layers are as before.
      pushOutputs(parts);
    },
  };
}
