/*
 * Tries the NDI library at a given path and answers with its version, or with the reason in words
 * if that fails.
 */
import { answerMain } from '../base/WorkerThread.ts';
import { wordsOf } from '../base/words.ts';
import type { NdiAnswer } from '../video/ndi/NdiLibrary.ts';
import { NdiRuntime } from '../video/ndi/NdiRuntime.ts';

answerMain({
  check(path: string): NdiAnswer {
    const runtime = new NdiRuntime(path);
    try {
      return { version: runtime.requireNdi().version };
    } catch (error) {
      return { reason: wordsOf(error) };
    } finally {
      // Runs after either answer.
      runtime.shutdownNdi();
    }
  },
});
