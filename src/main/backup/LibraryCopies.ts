import { mkdirSync } from 'node:fs';
import type { Database } from 'better-sqlite3';
import type { BackupManifest, BackupReason } from '../../shared/backup/backups.ts';
import { inTurn } from '../base/inTurn.ts';
import type { BackupJobs } from './BackupJobs.ts';
import { backupId, rawFile } from './backupFiles.ts';
import { removeDatabase, removeDatabaseSync } from './removeDatabase.ts';

/** A copy that is younger holds the library as it is, unless something was written since. */
const RECENT_MS = 5 * 60_000;
/** Of a copy that is being taken: that holds the main loop for 5 ms at most. */
const PAGES_AT_ONCE = 20;

export interface LibraryCopiesNeeds {
  /** The open library. */
  db: Database;
  /** The program's own. Raw copies lie there whatever folder is chosen: a slow drive would hold up the screens. */
  defaultFolder: string;
  /** Asked at each copy: where its backup belongs. */
  folder(): string;
  appVersion: string;
  jobs: Pick<BackupJobs, 'ask'>;
  /** The date of a backup, in ms since 1970. */
  now(): number;
}

/** A copy of the library of which a backup is to be made. */
export interface LibraryCopy {
  id: string;
  reason: BackupReason;
  /** Its file. */
  raw: string;
  takenAt: number;
  /** All that was written before, since the program started. */
  changes: number;
  /** Where the backup belongs. */
  folder: string;
}

/** Takes copies of the open library, one after the other, and has backups made of them. */
export class LibraryCopies {
  readonly #needs: LibraryCopiesNeeds;
  readonly #inTurn = inTurn();
  #count = 0;
  /** The newest copy, unless no backup came of it or that is gone. */
  #newest: LibraryCopy | null = null;

  constructor(needs: LibraryCopiesNeeds) {
    this.#needs = needs;
  }

  /** The program goes on meanwhile. */
  take(reason: BackupReason): Promise<LibraryCopy> {
    return this.#inTurn(() => this.#take(reason));
  }

  /** The same if `isNeeded` says so when those before it are there; else null. */
  takeIf(isNeeded: () => boolean, reason: BackupReason): Promise<LibraryCopy | null> {
    return this.#inTurn(async () => (isNeeded() ? this.#take(reason) : null));
  }

  /** Before it returns. That holds the screens for a moment, and fails inside a transaction. */
  takeAtOnce(reason: BackupReason): LibraryCopy {
    const copy = this.#begin(reason);
    try {
      this.#needs.db.prepare('VACUUM INTO ?').run(copy.raw);
    } catch (error) {
      removeDatabaseSync(copy.raw);
      throw error;
    }
    this.#newest = copy;
    return copy;
  }

  /** Whether a copy holds the library as it is, and its backup is in the folder that is used or on its way there. */
  isFresh(): boolean {
    const copy = this.#newest;
    if (copy === null || copy.folder !== this.#needs.folder()) return false;
    return this.#needs.now() - copy.takenAt < RECENT_MS && copy.changes === this.#changes();
  }

  /** Makes the backup. The copy is gone afterwards, whatever happens. */
  async seal(copy: LibraryCopy, detail: string | null): Promise<BackupManifest> {
    const { appVersion, jobs } = this.#needs;
    const { id, reason, raw, takenAt, folder } = copy;
    try {
      return await jobs.ask('seal', { folder, raw, id, createdAt: new Date(takenAt).toISOString(), reason, detail, appVersion });
    } catch (error) {
      if (this.#newest === copy) this.#newest = null;
      // The process that makes it may have ended before it could do so.
      await removeDatabase(raw);
      throw error;
    }
  }

  /** These backups were deleted. */
  lost(ids: readonly string[]): void {
    if (this.#newest && ids.includes(this.#newest.id)) this.#newest = null;
  }

  async #take(reason: BackupReason): Promise<LibraryCopy> {
    const copy = this.#begin(reason);
    try {
      await this.#needs.db.backup(copy.raw, { progress: () => PAGES_AT_ONCE });
    } catch (error) {
      await removeDatabase(copy.raw);
      throw error;
    }
    this.#newest = copy;
    return copy;
  }

  #begin(reason: BackupReason): LibraryCopy {
    const { defaultFolder, folder, now } = this.#needs;
    mkdirSync(defaultFolder, { recursive: true });
    const takenAt = now();
    const id = backupId(takenAt, ++this.#count, reason);
    return { id, reason, raw: rawFile(defaultFolder, id), takenAt, changes: this.#changes(), folder: folder() };
  }

  #changes(): number {
    return this.#needs.db.prepare<[], number>('SELECT total_changes()').pluck().get() ?? 0;
  }
}
