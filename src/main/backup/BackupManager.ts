import { existsSync } from 'node:fs';
import { failure, mainT } from '../../i18n/said.ts';
import type { BackupEntry, BackupListing, BackupManifest, BackupStatus, RestoreReport } from '../../shared/backup/backups.ts';
import type { Clock, Stop } from '../base/clock.ts';
import type { Ending } from '../base/Ending.ts';
import type { Log } from '../base/log.ts';
import { reasonOf } from '../base/reasonOf.ts';
import type { SettingsRepo } from '../library/records/SettingsRepo.ts';
import type { BackupJobs } from './BackupJobs.ts';
import { countRecords } from './checkSnapshot.ts';
import { cleanBackupPath } from './cleanBackupPath.ts';
import { entryOf } from './entryOf.ts';
import { LibraryCopies, type LibraryCopiesNeeds, type LibraryCopy } from './LibraryCopies.ts';
import type { MediaTrash } from './MediaTrash.ts';

const FIRST_CHECK_MS = 15_000;
const CHECK_EVERY_MS = 60 * 60_000;
const DAY_MS = 24 * 60 * 60_000;
/** How many backups made before a restore are kept. */
const SAFETY_KEEP = 5;
/** No import waits longer for a folder that is slow. */
const IMPORT_WAITS_MS = 10_000;

export interface BackupManagerNeeds extends Omit<LibraryCopiesNeeds, 'folder'> {
  settings: Pick<SettingsRepo, 'get'>;
  libraryFolder: string;
  jobs: Pick<BackupJobs, 'ask' | 'end'>;
  /** For trying another folder: that must not wait for the one that does not answer. */
  trials: Pick<BackupJobs, 'ask' | 'end'>;
  trash: Pick<MediaTrash, 'empty' | 'prune' | 'usage'>;
  clock: Clock;
  ending: Pick<Ending, 'join'>;
  log: Pick<Log, 'info' | 'warn' | 'inBackground'>;
  /** After each change of the status. */
  onChange(): void;
}

/** Keeps copies of the library: one a day, one before whatever writes much at once, and those that the operator asks for. */
export class BackupManager {
  readonly #needs: BackupManagerNeeds;
  readonly #copies: LibraryCopies;
  /** Backups that are being made. */
  readonly #making = new Set<Promise<unknown>>();
  /** Backups that somebody waits for. */
  #running = 0;
  #restoring = false;
  #lastError: string | null = null;
  #last: { folder: string; at: string | null } | null = null;
  #restored: RestoreReport | null = null;
  #timers: Stop[] = [];

  constructor(needs: BackupManagerNeeds) {
    this.#needs = needs;
    this.#copies = new LibraryCopies({ ...needs, folder: () => this.folder() });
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
        return entryOf(await this.#makeBackup(await this.#copies.take(reason), null), null);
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
    if (!this.#needsCopy()) return;
    try {
      void this.#sealBefore(this.#copies.takeAtOnce('before-import'), what);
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
    return (await this.#makeBackup(await this.#copies.take('before-restore'), detail)).id;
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
    this.#copies.lost(removed);
    await trash.prune(neededSince);
  }

  async remove(id: string): Promise<void> {
    const { jobs, log, onChange } = this.#needs;
    await jobs.ask('remove', this.folder(), id);
    this.#copies.lost([id]);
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
    return cleanBackupPath(value, this.#needs);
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
    await Promise.allSettled(this.#making);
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
  async #copyBefore(what: string): Promise<LibraryCopy | null> {
    try {
      return await this.#copies.takeIf(() => this.#needsCopy(), 'before-import');
    } catch (error) {
      this.#failedBefore(what, error);
      return null;
    }
  }

  #needsCopy(): boolean {
    return !this.#restoring && !this.#copies.isFresh();
  }

  async #sealBefore(copy: LibraryCopy, what: string): Promise<void> {
    try {
      await this.#makeBackup(copy, what);
    } catch (error) {
      this.#failedBefore(what, error);
    }
    this.#needs.onChange();
  }

  async #makeBackup(copy: LibraryCopy, detail: string | null): Promise<BackupManifest> {
    const made = this.#seal(copy, detail);
    this.#making.add(made);
    try {
      return await made;
    } finally {
      this.#making.delete(made);
    }
  }

  async #seal(copy: LibraryCopy, detail: string | null): Promise<BackupManifest> {
    const { clock, log } = this.#needs;
    const startedAt = clock.now();
    const manifest = await this.#copies.seal(copy, detail);
    const { id, reason, createdAt, counts, sizeBytes } = manifest;
    this.#lastError = null;
    this.#last = { folder: copy.folder, at: createdAt };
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
