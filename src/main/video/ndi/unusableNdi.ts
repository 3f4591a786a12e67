import { SaidError, sayError } from '../../../i18n/said.ts';

/** The library is here and does not work. */
export const unusableNdi = (path: string, error: unknown): SaidError =>
  new SaidError((t) => t('broadcastMain.ndiUnusable', { path, reason: sayError(error, t) }));
