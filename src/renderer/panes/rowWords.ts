import type { Translator } from '../../i18n/translator.ts';
import type { ItemDescription } from '../../shared/library/itemDescriptions.ts';
import { lockText } from '../kit/rights.ts';
import { duration, whenText } from '../kit/times.ts';

/** What a row says of its item under the title. */
export function details(t: Translator, { item, subtitle, slideCount, plan }: ItemDescription): string[] {
  const { themeId, advanceEverySec } = item;
  const [note = ''] = plan.notes.trim().split('\n', 1);
  const parts = [
    subtitle,
    slideCount > 1 && t('servicePane.slideCount', { count: slideCount }),
    themeId !== null && t('servicePane.ownTheme'),
    advanceEverySec !== null && t('servicePane.everySeconds', { seconds: advanceEverySec }),
    plan.musicKey !== null && t('servicePane.musicKey', { musicKey: plan.musicKey }),
    note,
  ];
  return parts.filter((part) => typeof part === 'string').filter(Boolean);
}

/** A planned length: "5 min" or "3:40". */
export const minutes = (t: Translator, seconds: number): string =>
  seconds % 60 === 0 ? t('servicePane.minutes', { min: seconds / 60 }) : duration(seconds);

/** Gone for good, or at least until somebody brings it back. */
export const isMissing = ({ missing, downloading }: ItemDescription): boolean => missing && !downloading;

export interface RowState {
  view: ItemDescription;
  /** How many are chosen; 0 unless this row is one of several. */
  chosen: number;
  /** When it plays by itself, in ms since 1970. */
  scheduledAt: number | undefined;
  live: boolean;
  inPreview: boolean;
  /** A heading's rows are out of sight. */
  folded?: boolean;
}

/** What screen readers say of a row: its label, and then all that its looks tell. */
export function rowName(t: Translator, label: string, { view, chosen, scheduledAt, live, inPreview, folded }: RowState): string {
  const state = [
    chosen > 0 && t('workspace.stateSelected'),
    scheduledAt !== undefined && t('automation.badgeLabel', { when: whenText(scheduledAt, t) }),
    live && t('servicePane.stateLive'),
    inPreview && t('servicePane.stateInPreview'),
    view.lockedBy && lockText(view.lockedBy),
    isMissing(view) && t('servicePane.stateMissing'),
    folded && t('servicePane.stateCollapsed'),
  ].filter(Boolean);
  return state.length > 0 ? t('servicePane.rowState', { label, state: state.join(', ') }) : label;
}

/** What a row looks like; several may hold at once. */
export function rowStates({ view, chosen, live, inPreview }: RowState): string | undefined {
  const place = live ? 'live' : inPreview ? 'preview' : view.lockedBy ? 'locked' : '';
  return [place, isMissing(view) && 'missing', chosen > 0 && 'chosen'].filter(Boolean).join(' ') || undefined;
}

/** What its menu is called. */
export const actionsName = (t: Translator, name: string, chosen: number): string =>
  chosen > 0 ? t('workspace.actionsForChosen', { count: chosen }) : t('workspace.actionsFor', { name });
