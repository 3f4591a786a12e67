/*
 * Keeps one `BibleSearcher` and lets the main side call it.
 */
import { answerMain } from '../base/WorkerThread.ts';
import { BibleSearcher } from '../scripture/BibleSearcher.ts';

answerMain(new BibleSearcher());
