import { constants, setPriority } from 'node:os';
import { appTranslator } from '../../i18n/appTranslator.ts';
import { resolveLocale } from '../../i18n/locales.ts';
import { initMainI18n } from '../../i18n/said.ts';
import { answerVerses } from '../detection/verseWorker.ts';

// The screens come first.
setPriority(constants.priority.PRIORITY_BELOW_NORMAL);
const [language = '', aiDir = ''] = process.argv.slice(2);
const locale = resolveLocale(null, [language]);
initMainI18n(() => appTranslator(locale));
process.on(
  'message',
  answerVerses(aiDir, (message) => process.send?.(message)),
);
// Ctrl+C in a terminal reaches all processes at once: the main one ends this one, and is not to take it for a crash.
process.on('SIGINT', () => {});
// The main process has ended. To exit in the middle of a sentence would crash.
process.on('disconnect', () => process.kill(process.pid, 'SIGKILL'));
