import { setPriority } from 'node:os';
import { answerMain, tellAlive } from '../base/WorkerThread.ts';
import { SpeechModel } from '../listening/speech/SpeechModel.ts';

/** The screens come first. With less than that, a computer that is busy with films and streams would not hear the preacher at all. */
const PRIORITY = 5;
const TELLS_EVERY_MS = 10_000;

setPriority(PRIORITY);
answerMain(new SpeechModel());
// A model that hangs cannot say this.
setInterval(tellAlive, TELLS_EVERY_MS);
