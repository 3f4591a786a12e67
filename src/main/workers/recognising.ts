/*
 * Lets the main side call one `Recogniser`, which opens libraries through `readLibrary`.
 */
import { systemClock } from '../base/clock.ts';
import { answerMain } from '../base/WorkerThread.ts';
import { readLibrary } from '../library/readLibrary.ts';
import { Recogniser } from '../listening/Recogniser.ts';

answerMain(new Recogniser({ clock: systemClock, open: readLibrary }));
