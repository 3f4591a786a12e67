/*
 * Turns saving and deleting themes, and choosing the default one, into labelled steps for History.
 * The default theme cannot be deleted, and saving a theme does not move the mark. A deleted
 * theme's songs are noted by id, so that a revert can give it back to them.
 */
import { randomUUID } from 'node:crypto';
import { failure, later } from '../../../i18n/said.ts';
import type { Theme } from '../../../shared/library/themes.ts';
import type { SongsRepo } from '../records/SongsRepo.ts';
import type { ThemesRepo } from '../records/ThemesRepo.ts';
import type { History } from './History.ts';
import { recordStep } from './recordStep.ts';

export interface ThemeEditsNeeds {
  history: History;
  themes: ThemesRepo;
  songs: SongsRepo;
}

export const themeEdits = ({ history, themes, songs }: ThemeEditsNeeds) => ({
  /** Answers its id: a fresh one when the given one names no theme. */
  saveTheme({ id: given, name, def }: Pick<Theme, 'name' | 'def'> & { id?: string }): string {
    const before = themes.get(given ?? '');
    const id = before?.id ?? randomUUID();
    const label = later(before ? 'history.editTheme' : 'history.addTheme', { name });
    // The mark is carried over from the stored theme, and a new theme starts without it: only
    // setDefaultTheme hands it on.
    history.perform({ label, ...recordStep(themes, id, before, { id, name, def, isDefault: before?.isDefault ?? false }) });
    return id;
  },

  removeTheme(id: string): void {
    const theme = themes.get(id);
    if (!theme) return;
    if (theme.isDefault) throw failure('errors.defaultThemeDelete');
    // Ids are enough: the songs themselves are read when the step is reverted.
    const shownIn = songs.usingTheme(id);
    history.perform({
      label: later('history.deleteTheme', { name: theme.name }),
      apply: () => themes.remove(id),
      revert() {
        themes.put(theme);
        // A song that is gone by then yields an empty list and drops out; the others keep their
        // later changes apart from the theme.
        for (const song of shownIn.flatMap((songId) => songs.get(songId) ?? [])) songs.put({ ...song, themeId: id });
      },
    });
  },

  setDefaultTheme(id: string): void {
    const theme = themes.get(id);
    if (!theme || theme.isDefault) return;
    const before = themes.default();
    history.perform({
      label: later('history.defaultTheme', { name: theme.name }),
      apply: () => themes.put({ ...theme, isDefault: true }),
      // The mark goes back to the theme that had it; if none had, this one loses it.
      revert: () => themes.put(before?.isDefault ? before : theme),
    });
  },
});
