import { statSync } from 'node:fs';
import { join } from 'node:path';
import type { SpeechModelKind, SpeechModelStatus } from '../../../shared/listening/speechModels.ts';
import type { WhisperModels } from '../../../shared/listening/whisperModels.ts';

/** The folders in which speech models lie, in the order in which they are looked through. */
export type ModelDirs = Readonly<Record<NonNullable<SpeechModelStatus['where']>, string>>;

export interface LocatedModel {
  path: string;
  where: keyof ModelDirs;
}

/** Only a whole file is a model: another size means that it is still on its way, or is something else. */
export function locateModel(kind: SpeechModelKind, dirs: ModelDirs, models: WhisperModels): LocatedModel | null {
  const { file, size } = models[kind];
  for (const where of ['downloaded', 'bundled'] as const) {
    const path = join(dirs[where], file);
    if (sizeOf(path) === size) return { path, where };
  }
  return null;
}

/** In bytes; 0 where no file is within reach. */
export function sizeOf(path: string): number {
  try {
    const found = statSync(path, { throwIfNoEntry: false });
    return found?.isFile() ? found.size : 0;
  } catch {
    // The studio's state asks, and must not fail for a folder that may not be read.
    return 0;
  }
}
