/*
 * Lets the main side call `libraryDamage` in a worker of its own.
 */
import { answerMain } from '../base/WorkerThread.ts';
import { libraryDamage } from '../library/libraryDamage.ts';

answerMain({ libraryDamage });
