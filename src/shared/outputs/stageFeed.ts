/*
 * Bundles the show's state with the layout, clock format and language needed to draw it.
 */
import type { Locale } from '../../i18n/locales.ts';
import type { StageLayoutDef } from '../library/stageLayouts.ts';
import type { ApiState } from '../remote/apiState.ts';

/** What one stage page shows. */
export interface StageFeed {
  state: ApiState;
  layout: StageLayoutDef;
  clockFormat: '12h' | '24h';
  locale: Locale;
}
