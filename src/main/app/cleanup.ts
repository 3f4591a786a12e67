import type { CleanupCalls } from '../../bridge/calls/cleanup.ts';
import type { Answers } from '../../bridge/calls.ts';
import { mainT } from '../../i18n/said.ts';
import { type CleanupNeeds, removeCleanup, scanCleanup } from '../library/media/cleanup.ts';
import { usedMediaIds } from '../library/media/usedMediaIds.ts';
import { givenTexts } from './given.ts';
import type { Parts } from './parts.ts';

const cleanupNeeds = ({ db, media, mediaTrash, presentations }: Parts): CleanupNeeds => ({
  media,
  usedIds: () => usedMediaIds(db, presentations),
  // This computer holds the library of one church only.
  keptPaths: () => [],
  discard: (path) => mediaTrash.discard(path),
});

export const cleanupAnswers = (parts: Parts): Answers<CleanupCalls> => ({
  'cleanup.scan': () => scanCleanup(cleanupNeeds(parts)),
  'cleanup.remove': async (paths, ids) => {
    const all = Number.POSITIVE_INFINITY;
    const unused = givenTexts(ids, all);
    // Files alone are no part of a backup.
    if (unused.length > 0) await parts.backups.beforeImport(mainT()('backupMain.cleaningUpMedia'));
    const done = await removeCleanup(cleanupNeeds(parts), givenTexts(paths, all), unused);
    parts.log.info(`Clean-up removed ${done.removed} files (${done.bytes} bytes)`);
    return done;
  },
});
