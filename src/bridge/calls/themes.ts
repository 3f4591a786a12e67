import type { Theme, ThemeDef } from '../../shared/library/themes.ts';

export interface ThemeCalls {
  /** Answers its id: one without an id is a new theme. `holdLive` leaves Live in the old look until it is applied there. */
  'themes.save'(theme: Pick<Theme, 'name' | 'def'> & { id?: string }, options?: { holdLive?: boolean }): string;
  'themes.remove'(id: string): void;
  'themes.setDefault'(id: string): void;
  /** Shows the theme in Preview as it is being designed; null shows it as it is saved. */
  'themes.draft'(id: string, def: ThemeDef | null): void;
  /** Without an id: all that Live still shows in an old look. */
  'themes.applyToLive'(id?: string): void;
}
