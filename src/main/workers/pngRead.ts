/*
 * Reads PNG pictures in a worker, and names each result's buffer to `answerMain`.
 */
import { answerMain } from '../base/WorkerThread.ts';
import { type Picture, readPng } from '../video/ndi/readPng.ts';

answerMain({ readPng }, ({ data }: Picture) => [data.buffer]);
