import { constants, setPriority } from 'node:os';
import { answerMain, tellAlive } from '../base/WorkerThread.ts';
import { SpeechModel } from '../listening/SpeechModel.ts';

const TELLS_EVERY_MS = 10_000;

// The screens come first.
setPriority(constants.priority.PRIORITY_BELOW_NORMAL);
answerMain(new SpeechModel());
// A model that hangs cannot say this.
setInterval(tellAlive, TELLS_EVERY_MS);
