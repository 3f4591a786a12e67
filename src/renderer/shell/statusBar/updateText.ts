/*
 * Gives the words for each update status, adding the version, percentage or error message where
 * the status calls for it. It reads only what it is handed, so the same update and translator are
 * all that decide the text.
 */
import type { Translator } from '../../../i18n/translator.ts';
import type { UpdateState } from '../../../shared/app/updates.ts';
import { percentText } from '../../kit/texts.ts';

export function updateText(update: UpdateState, t: Translator): string {
  // There is no default: a new status fails to compile here until it has words.
  switch (update.status) {
    case 'dev':
      return t('statusBar.updatesDev');
    case 'idle':
      return t('statusBar.updatesIdle');
    case 'checking':
      return t('statusBar.updatesChecking');
    case 'none':
      return t('statusBar.upToDate');
    case 'downloading':
      // The percentage goes in as a part of 100, because percentText takes an amount done and a
      // total.
      return t('statusBar.updateDownloading', { version: update.version, percent: percentText(update.percent, 100, t) });
    case 'ready':
      return t('statusBar.updateReady', { version: update.version });
    case 'error':
      return t('statusBar.updateFailed', { message: update.message });
  }
}
