/*
 * Serves a `BackupFolder` from a worker process that runs below normal priority, with its wording
 * in the language that the process arguments ask for.
 */
import { constants, setPriority } from 'node:os';
import { appTranslator } from '../../i18n/appTranslator.ts';
import { resolveLocale } from '../../i18n/locales.ts';
import { initMainI18n } from '../../i18n/said.ts';
import { BackupFolder } from '../backup/BackupFolder.ts';
import { answerMain, tellAlive } from '../base/WorkerThread.ts';
import { MIGRATIONS } from '../library/migrations.ts';

// The screens come first.
setPriority(constants.priority.PRIORITY_BELOW_NORMAL);
const locale = resolveLocale(null, process.argv.slice(2));
initMainI18n(() => appTranslator(locale));
// The folder gets only the version numbers of the migrations.
answerMain(new BackupFolder({ migrations: MIGRATIONS.map(({ version }) => version), alive: tellAlive }));
