/*
 * Lets the main side call `textReader` in a worker, whose messages use the locale from
 * `workerData`.
 */
import { workerData } from 'node:worker_threads';
import { appTranslator } from '../../i18n/appTranslator.ts';
import { initMainI18n } from '../../i18n/said.ts';
import { answerMain } from '../base/WorkerThread.ts';
import { textReader } from '../import/textReader.ts';

initMainI18n(() => appTranslator(workerData.locale));
answerMain(textReader);
