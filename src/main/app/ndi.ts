/*
 * Ties the NDI library and the NDI outputs to the program's parts. Checking a library and feeding
 * an output each run in a process of their own, away from the main one. A feed reads the library's
 * path when it starts, so it takes the one known at that moment.
 */
import { join } from 'node:path';
import type { NdiFeedNeeds } from '../outputs/NdiFeed.ts';
import { systemProbe } from '../video/ndi/findNdiLibrary.ts';
import type { NdiAnswer, NdiLibraryNeeds } from '../video/ndi/NdiLibrary.ts';
import { PictureProcess } from '../video/PictureProcess.ts';
import type { Parts } from './parts.ts';
import { forkWorker, ownProcess } from './thread.ts';

const ANSWERS_WITHIN_MS = 10_000;

export const ndiLibraryNeeds = (parts: Parts): NdiLibraryNeeds => ({
  probe: systemProbe(parts.environment),
  log: parts.log,
  async ask(path) {
    const process = ownProcess<{ check(path: string): NdiAnswer }>(parts, 'ndiCheck', ANSWERS_WITHIN_MS);
    try {
      // Awaited here, or `finally` would stop the process before it has answered.
      return await process.ask('check', path);
    } finally {
      process.stop();
    }
  },
  onChange() {
    parts.publish('ndi');
    parts.liveInputs.start();
  },
});

export const ndiFeedNeeds = (parts: Parts): Pick<NdiFeedNeeds, 'hasNdi' | 'feedProcess'> => ({
  hasNdi: () => parts.ndi.path !== null,
  feedProcess: ({ outputId, name, alpha }, needs) =>
    new PictureProcess({
      ...needs,
      clock: parts.clock,
      start: () =>
        forkWorker(parts, 'ndiFeed', [
          parts.ndi.path ?? '',
          name,
          alpha ? 'transparent' : 'black',
          // The browser's own folder.
          join(parts.folder, 'feeds', outputId),
        ]),
    }),
});
