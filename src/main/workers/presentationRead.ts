/*
 * Reads PowerPoint files in a worker, in the locale from `workerData`, and names to `answerMain`
 * the buffer of each medium in the draft.
 */
import { workerData } from 'node:worker_threads';
import { appTranslator } from '../../i18n/appTranslator.ts';
import { initMainI18n } from '../../i18n/said.ts';
import { answerMain } from '../base/WorkerThread.ts';
import type { PresentationDraft } from '../import/powerpoint/importPptx.ts';
import { readPptxFile } from '../import/powerpoint/readPptxFile.ts';

initMainI18n(() => appTranslator(workerData.locale));
answerMain({ readPptxFile }, ({ media }: PresentationDraft) => media.map(({ data }) => data.buffer));
