/*
 * Lets the main side call one `BibleWriter`, run by the system clock.
 */
import { systemClock } from '../base/clock.ts';
import { answerMain } from '../base/WorkerThread.ts';
import { BibleWriter } from '../scripture/BibleWriter.ts';

answerMain(new BibleWriter(systemClock));
