import { existsSync, mkdirSync } from 'node:fs';
import { isAbsolute, resolve, sep } from 'node:path';
import type { Database } from 'better-sqlite3';
import { failure, mainT } from '../../i18n/said.ts';
import type { BackupEntry, BackupListing, BackupManifest, BackupReason, BackupStatus, RestoreReport } from '../../shared/backup/backups.ts';
import type { Clock, Stop } from '../base/clock.ts';
import type { Ending } from '../base/Ending.ts';
import type { Log } from '../base/log.ts';
import type { SettingsRepo } from '../library/records/SettingsRepo.ts';
import type { BackupJobs } from './BackupJobs.ts';
import { backupId, rawFile } from './backupFiles.ts';
import { countRecords } from './checkSnapshot.ts';
import { entryOf } from './entryOf.ts';
import type { MediaTrash } from './MediaTrash.ts';
import { removeDatabase, removeDatabaseSync } from './removeDatabase.ts';

const FIRST_CHECK_MS = 15_000;
const CHECK_EVERY_MS = 60 * 60_000;
const DAY_MS = 24 * 60 * 60_000;
/** A copy that is younger holds the library as it is, unless something was written since. */
const RECENT_MS = 5 * 60_000;
/** How many backups made before a restore are kept. */
const SAFETY_KEEP = 5;
/** No import waits longer for a folder that is slow. */
const IMPORT_WAITS_MS = 10_000;
/** Of a copy that is being taken: that holds the main loop for 5 ms at most. */
const PAGES_AT_ONCE = 20;
const MAX_PATH = 500;

export interface BackupManagerNeeds {
  /** The open library. */
  db: Database;
  settings: Pick<SettingsRepo, 'get'>;
  /** The program's own. Raw copies lie there whatever folder is chosen: a slow drive would hold up the screens. */
  defaultFolder: string;
  libraryFolder: string;
  appVersion: string;
  jobs: Pick<BackupJobs, 'ask' | 'end'>;
  /** For trying another folder: that must not wait for the one that does not answer. */
  trials: Pick<BackupJobs, 'ask' | 'end'>;
  trash: Pick<MediaTrash, 'empty' | 'prune' | 'usage'>;
  clock: Clock;
  /** The date of a backup, in ms since 1970. */
  now(): number;
  ending: Pick<Ending, 'join'>;
  log: Pick<Log, 'info' | 'warn' | 'inBackground'>;
  /** After each change of the status. */
  onChange(): void;
}

/** A copy of the library of which a backup is to be made. */
interface Copy {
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

/** Keeps copies of the library: one a day, one before whatever writes much at once, and those that the operator asks for. */
export class BackupManager {
  readonly #needs: BackupManagerNeeds;
  #copying: Promise<unknown> = Promise.resolve();
  #count = 0;
  readonly #sealing = new Set<Promise<unknown>>();
  /** Backups that somebody waits for. */
  #running = 0;
  #restoring = false;
  #lastError: string | null = null;
  #last: { folder: string; at: string | null } | null = null;
  /** The newest copy, unless no backup came of it or that is gone. */
  #copied: Copy | null = null;
  #restored: RestoreReport | null = null;
  #timers: Stop[] = [];

  constructor(needs: BackupManagerNeeds) {
    this.#needs = needs;
    needs.ending.join('the backups', () => this.#end());
  }

  /** Makes the daily backups from now on. */
  start(): void {
    const { clock, log } = this.#needs;
    const check = () => log.inBackground('The daily backup', this.#checkDaily());
    this.#timers = [clock.after(FIRST_CHECK_MS, check), clock.every(CHECK_EVERY_MS, check)];
  }

  stop(): void {
    for (const stop of this.#timers) stop();
  }

  folder(): string {
    return this.#needs.settings.get('backup.folder') ?? this.#needs.defaultFolder;
  }

  status(): BackupStatus {
    const folder = this.folder();
    if (this.#last?.folder !== folder) this.#findLast(folder);
    return {
      running: this.#restoring ? 'restore' : this.#running > 0 ? 'backup' : null,
      lastAt: this.#last?.at ?? null,
      lastError: this.#lastError,
      folder,
      restored: this.#restored,
    };
  }

  list(): Promise<BackupEntry[]> {
    return this.#needs.jobs.ask('list', this.folder());
  }

  async listing(): Promise<BackupListing> {
    const { db, trash } = this.#needs;
    return { folder: this.folder(), backups: await this.list(), current: countRecords(db), trash: await trash.usage() };
  }

  /** Answers when the backup is whole in its folder and has been read back. */
  async backUp(reason: 'daily' | 'manual'): Promise<BackupEntry> {
    if (this.#restoring) throw failure('backupMain.restoreUnderWay');
    return this.#whileRunning(async () => {
      try {
        const copy = await this.#inTurn(() => this.#copy(reason));
        return entryOf(await this.#seal(copy, null), null);
      } catch (error) {
        throw this.#failed(mainT()('backupMain.couldNotBackUp'), error);
      }
    });
  }

  /**
   * To be waited for before much is written, such as “importing songs”. It never fails: the import goes on without a backup, and also while a
   * slow folder still takes the copy that was made.
   */
  async beforeImport(what: string): Promise<void> {
    const copy = await this.#whileRunning(() => this.#copyBefore(what));
    if (!copy) return;
    const sealed = this.#whileRunning(() => this.#sealBefore(copy, what));
    await new Promise<void>((goOn) => {
      const stopWaiting = this.#needs.clock.after(IMPORT_WAITS_MS, goOn);
      void sealed.then(stopWaiting).then(goOn);
    });
  }

  /**
   * The same for who writes in this very turn: the copy is taken before it returns. That holds the screens for a moment, and fails inside a
   * transaction.
   */
  beforeBulk(what: string): void {
    if (this.#restoring || this.#isFresh()) return;
    try {
      void this.#sealBefore(this.#copyAtOnce('before-import'), what);
    } catch (error) {
      this.#failedBefore(what, error);
    }
  }

  /**
   * What makes a restore ready. No backup begins until the program starts again with it, and none is deleted: it may be the one. When the
   * preparation fails, all is as before.
   */
  async prepareRestore<T>(prepare: () => Promise<T>): Promise<T> {
    if (this.#restoring) throw failure('backupMain.restoreAlreadyUnderWay');
    this.#restoring = true;
    this.#needs.onChange();
    try {
      return await prepare();
    } catch (error) {
      this.#restoring = false;
      this.#needs.onChange();
      throw error;
    }
  }

  /** The library as it is, while a restore is made ready. Answers the id of the backup. */
  async backUpBeforeRestore(detail: string): Promise<string> {
    const copy = await this.#inTurn(() => this.#copy('before-restore'));
    return (await this.#seal(copy, detail)).id;
  }

  /** Deletes what the settings no longer keep. */
  async prune(made: string | null = null): Promise<void> {
    if (this.#restoring) return;
    const { defaultFolder, jobs, now, settings, trash } = this.#needs;
    const keep = {
      daily: settings.get('backup.keepDaily'),
      manual: settings.get('backup.keepManual'),
      'before-import': settings.get('backup.keepImports'),
      'before-restore': SAFETY_KEEP,
    };
    const { removed, neededSince } = await jobs.ask('prune', { folder: this.folder(), rawFolder: defaultFolder, keep, made, now: now() });
    if (this.#copied && removed.includes(this.#copied.id)) this.#copied = null;
    await trash.prune(neededSince);
  }

  async remove(id: string): Promise<void> {
    const { jobs, log, onChange } = this.#needs;
    await jobs.ask('remove', this.folder(), id);
    if (this.#copied?.id === id) this.#copied = null;
    this.#last = null;
    log.info(`Backup ${id} deleted`);
    onChange();
  }

  async emptyTrash(): Promise<void> {
    await this.#needs.trash.empty();
    this.#needs.log.info('Media trash emptied');
  }

  /** What `backup.folder` becomes. Fails for a folder that takes no backups. */
  async cleanFolder(value: unknown): Promise<string | null> {
    const folder = this.cleanPath(value);
    if (folder === null) return null;
    try {
      await this.#needs.trials.ask('test', folder);
      return folder;
    } catch (error) {
      this.#needs.log.warn(`${folder} takes no backups: ${reasonOf(error)}`);
      throw failure('backupMain.cannotWrite', { dir: folder });
    }
  }

  /** The same as far as the path itself tells. */
  cleanPath(value: unknown): string | null {
    if (value === null || value === '') return null;
    if (typeof value !== 'string' || value.length > MAX_PATH || !isAbsolute(value)) throw failure('backupMain.chooseFolder');
    const path = resolve(value);
    const { defaultFolder, libraryFolder } = this.#needs;
    if (isSame(path, defaultFolder)) return null;
    if (isSame(path, libraryFolder) || path.toLowerCase().startsWith(libraryFolder.toLowerCase() + sep)) {
      throw failure('backupMain.folderInsideLibrary');
    }
    return path;
  }

  async makeFolder(): Promise<void> {
    await this.#needs.jobs.ask('make', this.folder());
  }

  /** What became of the restore that this start finished. */
  setRestored(report: RestoreReport | null): void {
    this.#restored = report;
    this.#needs.onChange();
  }

  dismissReport(): void {
    this.setRestored(null);
  }

  /** Whoever quits right after an import keeps the backup before it. */
  async #end(): Promise<void> {
    await Promise.allSettled(this.#sealing);
    this.#needs.jobs.end();
    this.#needs.trials.end();
  }

  async #checkDaily(): Promise<void> {
    if (this.#restoring || !(await this.#isDailyDue())) return;
    // Why it failed is recorded by then; the next check tries again.
    await this.backUp('daily').catch(() => {});
  }

  async #isDailyDue(): Promise<boolean> {
    const { now, settings } = this.#needs;
    if (!settings.get('backup.daily')) return false;
    // A folder that does not answer fails the backup as well, and that is told.
    const backups = await this.list().catch((): BackupEntry[] => []);
    const ages = backups
      .filter(({ reason, problem }) => reason === 'daily' && problem === null)
      .map(({ createdAt }) => now() - Date.parse(createdAt));
    // One that is dated ahead was made while the clock was wrong.
    return !ages.some((age) => age >= 0 && age < DAY_MS);
  }

  /** Null when the library needs no copy, and when none can be taken: that is recorded. */
  async #copyBefore(what: string): Promise<Copy | null> {
    try {
      return await this.#inTurn(async () => (this.#restoring || this.#isFresh() ? null : this.#copy('before-import')));
    } catch (error) {
      this.#failedBefore(what, error);
      return null;
    }
  }

  async #sealBefore(copy: Copy, what: string): Promise<void> {
    try {
      await this.#seal(copy, what);
    } catch (error) {
      this.#failedBefore(what, error);
    }
    this.#needs.onChange();
  }

  /** Whether a backup holds the library as it is now. */
  #isFresh(): boolean {
    const copy = this.#copied;
    if (copy === null || copy.folder !== this.folder()) return false;
    return this.#needs.now() - copy.takenAt < RECENT_MS && copy.changes === this.#changes();
  }

  #changes(): number {
    return this.#needs.db.prepare<[], number>('SELECT total_changes()').pluck().get() ?? 0;
  }

  #newCopy(reason: BackupReason): Copy {
    const { defaultFolder, now } = this.#needs;
    mkdirSync(defaultFolder, { recursive: true });
    const takenAt = now();
    const id = backupId(takenAt, ++this.#count, reason);
    return { id, reason, raw: rawFile(defaultFolder, id), takenAt, changes: this.#changes(), folder: this.folder() };
  }

  /** The program goes on meanwhile. */
  async #copy(reason: BackupReason): Promise<Copy> {
    const copy = this.#newCopy(reason);
    try {
      await this.#needs.db.backup(copy.raw, { progress: () => PAGES_AT_ONCE });
    } catch (error) {
      await removeDatabase(copy.raw);
      throw error;
    }
    this.#copied = copy;
    return copy;
  }

  #copyAtOnce(reason: BackupReason): Copy {
    const copy = this.#newCopy(reason);
    try {
      this.#needs.db.prepare('VACUUM INTO ?').run(copy.raw);
    } catch (error) {
      removeDatabaseSync(copy.raw);
      throw error;
    }
    this.#copied = copy;
    return copy;
  }

  /** One copy is taken after the other. */
  #inTurn<T>(take: () => Promise<T>): Promise<T> {
    const taken = this.#copying.then(take, take);
    this.#copying = taken;
    return taken;
  }

  async #seal(copy: Copy, detail: string | null): Promise<BackupManifest> {
    const sealing = this.#makeBackup(copy, detail);
    this.#sealing.add(sealing);
    try {
      return await sealing;
    } catch (error) {
      if (this.#copied === copy) this.#copied = null;
      // Its process may have ended before it could do so.
      await removeDatabase(copy.raw);
      throw error;
    } finally {
      this.#sealing.delete(sealing);
    }
  }

  async #makeBackup({ id, reason, raw, takenAt, folder }: Copy, detail: string | null): Promise<BackupManifest> {
    const { appVersion, clock, jobs, log } = this.#needs;
    const startedAt = clock.now();
    const createdAt = new Date(takenAt).toISOString();
    const manifest = await jobs.ask('seal', { folder, raw, id, createdAt, reason, detail, appVersion });
    this.#lastError = null;
    this.#last = { folder, at: createdAt };
    const { counts, sizeBytes } = manifest;
    const what = detail === null ? reason : `${reason}: ${detail}`;
    const holds = `${counts.songs} songs, ${counts.media} media, ${Math.round(sizeBytes / 1024)} KB`;
    log.info(`Backup ${id} (${what}): ${holds} in ${clock.now() - startedAt} ms after the copy`);
    await this.prune(id).catch((error) => log.warn(`Deleting old backups: ${reasonOf(error)}`));
    return manifest;
  }

  async #whileRunning<T>(work: () => Promise<T>): Promise<T> {
    this.#running++;
    this.#needs.onChange();
    try {
      return await work();
    } finally {
      this.#running--;
      this.#needs.onChange();
    }
  }

  #failedBefore(what: string, error: unknown): void {
    this.#failed(mainT()('backupMain.backingUpBefore', { what }), error);
  }

  #failed(what: string, error: unknown): Error {
    const reason = reasonOf(error);
    const problem = failure('backupMain.failedWith', { what, reason });
    this.#lastError = problem.message;
    this.#needs.log.warn(`${what}: ${reason}`);
    return problem;
  }

  #findLast(folder: string): void {
    const last: { folder: string; at: string | null } = { folder, at: null };
    this.#last = last;
    // At the very first start there is nothing to look for.
    if (!existsSync(this.#needs.defaultFolder) && folder === this.#needs.defaultFolder) return;
    const find = async () => {
      const newest = (await this.list()).find(({ createdAt }) => createdAt !== '');
      if (this.#last !== last || !newest) return;
      last.at = newest.createdAt;
      this.#needs.onChange();
    };
    this.#needs.log.inBackground('Looking for the last backup', find());
  }
}

/** Some systems take capital and small letters for the same. */
const isSame = (a: string, b: string): boolean => a.toLowerCase() === b.toLowerCase();

const reasonOf = (error: unknown): string => (error instanceof Error ? error.message : String(error));
