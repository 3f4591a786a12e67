import { existsSync, readFileSync, renameSync, rmSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { cleanRestoreMarker, type RestoreMarker } from '../../shared/backup/restoreMarker.ts';
import { writeAsideSync } from '../base/writeAside.ts';
import { removeDatabaseSync } from './removeDatabase.ts';

/** What a restore left for the start that follows it. */
export interface PendingRestore {
  /** Null when it could not be read. */
  marker: RestoreMarker | null;
  /** Why the library is as it was, in the system's own words. Null when the backup is in its place. */
  problem: string | null;
}

/** What lies beside the library during a restore. */
export const restoreFiles = (library: string) => ({
  /** Written last: without it nothing is restored. */
  marker: join(dirname(library), 'restore.json'),
  /** The backup, unpacked and read through. */
  staged: join(dirname(library), 'restore-staged.db'),
  /** The library as it was, until the restored one has what belongs to this computer. */
  replaced: `${library}.replaced`,
  /** The same when it was damaged. It stays: somebody may save something out of it. */
  damaged: `${library}.damaged`,
});

/** Where the library goes for a restore. Without a backup of it, it was damaged. */
export function asideFile(library: string, safetyId: string | null): string {
  const { replaced, damaged } = restoreFiles(library);
  return safetyId === null ? damaged : replaced;
}

/** A sound library waits to take the place of this one. */
export function isRestoreStaged(library: string): boolean {
  const { marker, staged } = restoreFiles(library);
  return existsSync(marker) && existsSync(staged);
}

/**
 * Gives the library's place to the backup that was made ready for it, before anybody opens it. Null when there is none. The program may be
 * killed at any line of this file: the next start goes on from the files that it finds.
 */
export function swapInRestore(library: string): PendingRestore | null {
  const { marker: file } = restoreFiles(library);
  if (!existsSync(file)) return null;
  const marker = readMarker(file);
  if (!marker) return putBackLibrary(library, null, `${file} cannot be read`);
  if (marker.restored) return { marker, problem: null };
  try {
    swapIn(library, marker);
    return { marker, problem: null };
  } catch (error) {
    return putBackLibrary(library, marker, error);
  }
}

/** The one that was set aside; null when there was none. */
export function previousLibrary(library: string, { safetyId }: RestoreMarker): string | null {
  const aside = asideFile(library, safetyId);
  return existsSync(aside) ? aside : null;
}

/** The restored library has what belongs to this computer: from now on it is the library. */
export function keepRestored(library: string, marker: RestoreMarker): void {
  writeAsideSync(restoreFiles(library).marker, JSON.stringify({ ...marker, restored: true }, null, 2));
}

/** Undoes the swap, however far it came. */
export function putBackLibrary(library: string, marker: RestoreMarker | null, reason: unknown): PendingRestore {
  const { replaced, staged } = restoreFiles(library);
  const aside = marker ? asideFile(library, marker.safetyId) : replaced;
  // As long as the backup waits, what lies in the library's place is the library.
  const untouched = existsSync(library) && existsSync(staged);
  if (existsSync(aside) && !untouched) {
    if (existsSync(library)) removeDatabaseSync(library);
    // The library comes last: once it is there, nothing of it may be missing.
    moveLogs(aside, library);
    renameSync(aside, library);
  }
  return { marker, problem: reason instanceof Error ? reason.message : String(reason) };
}

function swapIn(library: string, { safetyId }: RestoreMarker): void {
  const { staged } = restoreFiles(library);
  const aside = asideFile(library, safetyId);
  if (!existsSync(staged)) {
    // It came into its place at an earlier start, which was not finished.
    if (existsSync(library) && existsSync(aside)) return;
    throw new Error(`${staged} is not there`);
  }
  if (existsSync(library)) {
    removeDatabaseSync(aside);
    renameSync(library, aside);
  }
  // What was written last may stand in its log alone. Beside another library it would destroy that one.
  moveLogs(library, aside);
  rmSync(`${library}-shm`, { force: true });
  renameSync(staged, library);
}

function moveLogs(from: string, to: string): void {
  for (const log of ['-journal', '-wal']) if (existsSync(from + log)) renameSync(from + log, to + log);
}

function readMarker(file: string): RestoreMarker | null {
  try {
    return cleanRestoreMarker(JSON.parse(readFileSync(file, 'utf8')));
  } catch {
    // The report says so.
    return null;
  }
}
