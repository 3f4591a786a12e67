import { createHash } from 'node:crypto';
import { createReadStream, createWriteStream, existsSync } from 'node:fs';
import { mkdir, open, readdir, readFile, rename, rm, stat, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { pipeline } from 'node:stream/promises';
import { promisify } from 'node:util';
import { createGunzip, gzip } from 'node:zlib';
import { failure, mainT } from '../../i18n/said.ts';
import {
  BACKUP_REASONS,
  type BackupCounts,
  type BackupEntry,
  type BackupManifest,
  type BackupReason,
} from '../../shared/backup/backups.ts';
import { cleanManifest } from '../../shared/backup/cleanManifest.ts';
import { reasonOf } from '../base/reasonOf.ts';
import { writeAside } from '../base/writeAside.ts';
import { detailsFile, isUnfinished, packedFile } from './backupFiles.ts';
import { checkSnapshot } from './checkSnapshot.ts';
import { entryOf } from './entryOf.ts';
import { removeDatabase } from './removeDatabase.ts';

/** A copy that is being written may look abandoned for a while. */
const UNFINISHED_KEPT_MS = 60 * 60_000;
/** A slow drive shows by them that it works: what only waits to be written would take it minutes at the end, without a word. */
const FLUSHED_BYTES = 1024 * 1024;
const PIECE_BYTES = 1024 * 1024;
const PIECES_AT_ONCE = 4;
const DAY_MS = 24 * 60 * 60_000;

const compress = promisify(gzip);

export interface Sealing extends Pick<BackupManifest, 'id' | 'createdAt' | 'reason' | 'detail' | 'appVersion'> {
  folder: string;
  /** The raw copy. It is gone afterwards, whatever happens. */
  raw: string;
}

export interface Pruning {
  folder: string;
  /** Where raw copies lie. */
  rawFolder: string;
  keep: Readonly<Record<BackupReason, number>>;
  /** The backup that was just made: it stays even if the clock was wrong. */
  made: string | null;
  now: number;
}

export interface Pruned {
  removed: string[];
  /** What was thrown away before then, in ms since 1970, no backup can need. */
  neededSince: number;
}

export interface Unpacked {
  /** When the backup was made, as an ISO date. */
  createdAt: string;
  /** Of the library that came out of it. */
  counts: BackupCounts;
}

export interface BackupFolderNeeds {
  /** The versions of all that this program knows. */
  migrations: readonly string[];
  /** Called whenever a step of long work is done. */
  alive(): void;
}

/**
 * Whatever is done in a folder of backups. The operator may have chosen one on a network drive that stops answering, so this lives in a
 * process of its own. Each failure is worded for him.
 */
export class BackupFolder {
  readonly #needs: BackupFolderNeeds;

  constructor(needs: BackupFolderNeeds) {
    this.#needs = needs;
  }

  /** The newest first; those whose details cannot be read come last. A folder that is not there holds none. */
  async list(folder: string): Promise<BackupEntry[]> {
    const names = await readdir(folder).catch((): string[] => []);
    return this.#entries(folder, names);
  }

  /** Makes a backup of a raw copy of the library. */
  async seal({ folder, raw, id, createdAt, reason, detail, appVersion }: Sealing): Promise<BackupManifest> {
    const packed = packedFile(folder, id);
    const part = `${packed}.part`;
    try {
      const { migrations, schemaVersion, counts, library, databaseBytes } = checkSnapshot(raw);
      await mkdir(folder, { recursive: true });
      await rm(part, { force: true });
      const sha256 = await this.#pack(raw, part);
      await rename(part, packed);
      const { size: sizeBytes } = await stat(packed);
      const made = { format: 1, id, createdAt, reason, detail, appVersion, schemaVersion, migrations, counts } as const;
      const manifest: BackupManifest = { ...made, sizeBytes, databaseBytes, sha256, library };
      await writeAside(detailsFile(folder, id), JSON.stringify(manifest, null, 2), join(folder, `.${id}.json.part`));
      return manifest;
    } catch (error) {
      // What is left where nothing can be deleted is swept later.
      await rm(part, { force: true }).catch(() => {});
      throw error;
    } finally {
      await removeDatabase(raw);
    }
  }

  /** Makes a library of a backup at `target`, read through and whole on the disk. When that fails, nothing is left there. */
  async unpack(folder: string, id: string, target: string): Promise<Unpacked> {
    const entry = (await this.list(folder)).find((backup) => backup.id === id);
    if (!entry) throw failure('backupMain.backupGone');
    if (entry.problem !== null) throw failure('backupMain.cannotRestore', { problem: entry.problem });
    const manifest = await readManifest(folder, id);
    try {
      await this.#unpackInto(target, packedFile(folder, id), manifest?.sha256 ?? '');
      const { counts, migrations } = checkSnapshot(target);
      if (!this.#isNewer(migrations)) return { createdAt: entry.createdAt, counts };
    } catch (error) {
      await removeDatabase(target);
      throw failure('backupMain.cannotRestore', { problem: reasonOf(error) });
    }
    await removeDatabase(target);
    throw failure('backupMain.restoreNewer');
  }

  async remove(folder: string, id: string): Promise<void> {
    // The list names only what lies in the folder: an id is part of a path.
    if (!(await this.list(folder)).some((backup) => backup.id === id)) throw failure('backupMain.backupGone');
    await this.#remove(folder, id);
  }

  /** Deletes the oldest of each reason beyond those to keep, and what was never finished. */
  async prune({ folder, rawFolder, keep, made, now }: Pruning): Promise<Pruned> {
    // A folder that cannot be read must not pass for one without backups.
    const backups = await this.#entries(folder, await readdir(folder));
    const dated = backups.filter(({ createdAt }) => createdAt !== '');
    const old = BACKUP_REASONS.flatMap((reason) => dated.filter((backup) => backup.reason === reason).slice(keep[reason]));
    const removed = old.map(({ id }) => id).filter((id) => id !== made);
    for (const id of removed) await this.#remove(folder, id);
    for (const place of new Set([folder, rawFolder])) await this.#sweep(place);

    const left = dated.filter(({ id, problem }) => problem === null && !removed.includes(id));
    const unknown = now - keep.daily * DAY_MS;
    // One that is dated ahead was made while the clock was wrong, nobody knows when.
    const madeAt = left.map(({ createdAt }) => Date.parse(createdAt)).map((ms) => (ms > now ? unknown : ms));
    return { removed, neededSince: madeAt.length === 0 ? unknown : Math.min(...madeAt) };
  }

  /** Fails when nothing can be written there. */
  async test(folder: string): Promise<void> {
    const probe = join(folder, `.orvella-write-test-${process.pid}`);
    await this.make(folder);
    await writeFile(probe, '');
    await rm(probe);
  }

  async make(folder: string): Promise<void> {
    await mkdir(folder, { recursive: true });
  }

  async #entries(folder: string, names: readonly string[]): Promise<BackupEntry[]> {
    const shown = new Set(names.filter((name) => !name.startsWith('.')));
    const ids = new Set([...shown].flatMap((name) => /^(.+)\.(?:json|db\.gz)$/.exec(name)?.[1] ?? []));
    const entries = await Promise.all(
      [...ids].map(async (id) => {
        const packed = shown.has(`${id}.db.gz`);
        if (!shown.has(`${id}.json`)) return unreadable(id, mainT()('backupMain.detailsMissing'));
        const manifest = await readManifest(folder, id);
        this.#needs.alive();
        if (manifest) return entryOf(manifest, this.#problemOf(manifest, packed));
        // Any other file of that ending.
        return packed ? unreadable(id, mainT()('backupMain.detailsUnreadable')) : null;
      }),
    );
    return entries.filter((entry) => entry !== null).sort(newestFirst);
  }

  #problemOf({ appVersion, migrations }: BackupManifest, packed: boolean): string | null {
    if (!packed) return mainT()('backupMain.fileMissing');
    return this.#isNewer(migrations) ? mainT()('backupMain.newerVersion', { version: appVersion }) : null;
  }

  #isNewer(migrations: readonly string[]): boolean {
    return migrations.some((version) => !this.#needs.migrations.includes(version));
  }

  /** Answers the digest of the compressed file, which is whole on the disk then. */
  async #pack(raw: string, part: string): Promise<string> {
    const hash = createHash('sha256');
    const file = await open(part, 'wx');
    try {
      await pipeline(createReadStream(raw, { highWaterMark: PIECE_BYTES }), compressed, async (chunks: AsyncIterable<Buffer>) => {
        let unflushed = 0;
        for await (const chunk of chunks) {
          hash.update(chunk);
          await file.appendFile(chunk);
          unflushed += chunk.length;
          if (unflushed < FLUSHED_BYTES) continue;
          await file.datasync();
          unflushed = 0;
          this.#needs.alive();
        }
      });
      await file.sync();
    } finally {
      await file.close();
    }
    return hash.digest('hex');
  }

  async #unpackInto(target: string, packed: string, sha256: string): Promise<void> {
    const { alive } = this.#needs;
    const hash = createHash('sha256');
    await removeDatabase(target);
    try {
      const packedChunks = async function* (chunks: AsyncIterable<Buffer>) {
        for await (const chunk of chunks) {
          hash.update(chunk);
          alive();
          yield chunk;
        }
      };
      // In small pieces a busy computer takes ten times as long.
      const source = createReadStream(packed, { highWaterMark: PIECE_BYTES });
      await pipeline(source, packedChunks, createGunzip({ chunkSize: PIECE_BYTES }), createWriteStream(target, { flush: true }));
    } catch (error) {
      if (error instanceof Error && 'code' in error && error.code === 'ENOENT') throw failure('backupMain.fileMissing');
      throw failure('backupMain.fileDamaged', { reason: reasonOf(error) });
    }
    if (hash.digest('hex') !== sha256) throw failure('backupMain.fileChanged');
  }

  async #remove(folder: string, id: string): Promise<void> {
    await rm(detailsFile(folder, id), { force: true });
    await rm(packedFile(folder, id), { force: true });
    this.#needs.alive();
  }

  async #sweep(folder: string): Promise<void> {
    if (!existsSync(folder)) return;
    for (const name of (await readdir(folder)).filter(isUnfinished)) {
      const path = join(folder, name);
      // The system dates files by its own clock.
      if (Date.now() - (await stat(path)).mtimeMs > UNFINISHED_KEPT_MS) await rm(path, { force: true });
    }
  }
}

/** Several pieces at a time. Each is a file of its own to the format, and all in a row unpack as one. */
async function* compressed(pieces: AsyncIterable<Buffer>): AsyncIterable<Buffer> {
  const pending: Promise<Buffer>[] = [];
  for await (const piece of pieces) {
    pending.push(compress(piece, { level: 6 }));
    if (pending.length === PIECES_AT_ONCE) yield* pending.splice(0, 1);
  }
  yield* pending;
}

async function readManifest(folder: string, id: string): Promise<BackupManifest | null> {
  try {
    const manifest = cleanManifest(JSON.parse(await readFile(detailsFile(folder, id), 'utf8')));
    return manifest?.id === id ? manifest : null;
  } catch {
    // The list says so of each backup.
    return null;
  }
}

const unreadable = (id: string, problem: string): BackupEntry => ({
  id,
  createdAt: '',
  reason: 'manual',
  detail: null,
  appVersion: '',
  schemaVersion: '',
  counts: { songs: 0, presentations: 0, media: 0, services: 0 },
  sizeBytes: 0,
  databaseBytes: 0,
  library: null,
  problem,
});

/** Those without a date come last. */
const newestFirst = (a: BackupEntry, b: BackupEntry): number => compare(b.createdAt, a.createdAt) || compare(b.id, a.id);

const compare = (a: string, b: string): number => (a < b ? -1 : a > b ? 1 : 0);
