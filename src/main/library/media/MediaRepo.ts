import { randomUUID } from 'node:crypto';
import { mkdirSync, writeFileSync } from 'node:fs';
import { copyFile, mkdir, stat, writeFile } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import type { Database } from 'better-sqlite3';
import { failure } from '../../../i18n/said.ts';
import {
  cleanMediaSettings,
  DEFAULT_MEDIA_SETTINGS,
  type MediaItem,
  type MediaProbe,
  type MediaSettings,
} from '../../../shared/library/media.ts';
import { type MediaKind, mediaKind } from '../../../shared/library/mediaKinds.ts';
import { mediaUrl, thumbUrl } from '../../../shared/library/mediaUrl.ts';
import type { Clock } from '../../base/clock.ts';
import { isNamed, nameFilter } from '../records/nameFilter.ts';
import { FolderNames } from './FolderNames.ts';
import { checkedId, storedName } from './storedName.ts';

/** A media file as its table holds it. */
export interface MediaRow {
  id: string;
  kind: MediaKind;
  path: string;
  file_name: string;
  size_bytes: number;
  /** Of the file on this disk; set by the church's library. */
  sha256: string | null;
  width: number | null;
  height: number | null;
  duration_ms: number | null;
  thumbnail_path: string | null;
  settings: string;
  created_at: string;
}

/** Where the files of a media file lie. */
export interface FilePlace {
  id: string;
  path: string;
  thumbnail: string | null;
}

export interface MediaRepoNeeds {
  db: Database;
  /** Made when the first file comes. */
  folder: string;
  clock: Clock;
  /** Files of the folder have come or gone by another hand. */
  onFilesMoved(): void;
}

const COLUMNS = `id, kind, path, file_name, size_bytes, sha256, width, height, duration_ms, thumbnail_path, settings, created_at`;

const statements = (db: Database) => ({
  list: db.prepare<[{ filter: string; kind: MediaKind | null; limit: number }], MediaRow>(`
    SELECT ${COLUMNS} FROM media WHERE ${isNamed('file_name', '@filter')} AND (@kind IS NULL OR kind = @kind)
    ORDER BY created_at DESC, rowid DESC LIMIT @limit
  `),
  all: db.prepare<[], MediaRow>(`SELECT ${COLUMNS} FROM media`),
  row: db.prepare<[id: string], MediaRow>(`SELECT ${COLUMNS} FROM media WHERE id = ?`),
  insert: db.prepare<[MediaRow]>(`INSERT INTO media (${COLUMNS}) VALUES (${COLUMNS.replace(/\w+/g, '@$&')})`),
  upsert: db.prepare<[MediaRow]>(`
    INSERT INTO media (${COLUMNS}) VALUES (${COLUMNS.replace(/\w+/g, '@$&')})
    ON CONFLICT (id) DO UPDATE SET
      kind = excluded.kind, file_name = excluded.file_name, size_bytes = excluded.size_bytes, sha256 = excluded.sha256,
      width = excluded.width, height = excluded.height, duration_ms = excluded.duration_ms, settings = excluded.settings
  `),
  remove: db.prepare<[id: string]>('DELETE FROM media WHERE id = ?'),
  rename: db.prepare<[fileName: string, id: string]>('UPDATE media SET file_name = ? WHERE id = ?'),
  setSha256: db.prepare<[sha256: string, id: string]>('UPDATE media SET sha256 = ? WHERE id = ?'),
  setSettings: db.prepare<[settings: string, id: string]>('UPDATE media SET settings = ? WHERE id = ?'),
  place: db.prepare<[FilePlace]>('UPDATE media SET path = @path, thumbnail_path = @thumbnail WHERE id = @id'),
  saveProbe: db.prepare<[Pick<MediaRow, 'id' | 'width' | 'height' | 'duration_ms' | 'thumbnail_path'>]>(`
    UPDATE media SET
      width = coalesce(@width, width), height = coalesce(@height, height), duration_ms = coalesce(@duration_ms, duration_ms),
      thumbnail_path = coalesce(@thumbnail_path, thumbnail_path)
    WHERE id = @id
  `),
});

/** Pictures, films and sounds: each a row here and a file in the media folder. */
export class MediaRepo {
  readonly #needs: MediaRepoNeeds;
  readonly #sql: ReturnType<typeof statements>;
  readonly #names: FolderNames;
  /** The ids of files that are on the way from the church's library. */
  readonly downloading = new Set<string>();
  /** The paths of files that are in the folder already and get their rows together, at the end of their import. */
  readonly arriving = new Set<string>();
  /** The ids of pictures and films that this computer cannot decode. Never stored: another one may, or the next version of its browser. */
  readonly #unshowable = new Set<string>();

  constructor(needs: MediaRepoNeeds) {
    this.#needs = needs;
    this.#sql = statements(needs.db);
    this.#names = new FolderNames({ clock: needs.clock, onChange: needs.onFilesMoved });
  }

  get folder(): string {
    return this.#needs.folder;
  }

  /** Those with the query in their name, the newest first. A limit below 0 is none. */
  list(query = '', kind: MediaKind | null = null, limit = 1000): MediaItem[] {
    return this.#sql.list.all({ filter: nameFilter(query), kind, limit }).map((row) => this.#toItem(row));
  }

  get(id: string): MediaItem | null {
    const row = this.row(id);
    return row && this.#toItem(row);
  }

  row(id: string): MediaRow | null {
    return this.#sql.row.get(id) ?? null;
  }

  allRows(): MediaRow[] {
    return this.#sql.all.all();
  }

  pathOf(id: string): string | null {
    return this.row(id)?.path ?? null;
  }

  thumbnailOf(id: string): string | null {
    return this.row(id)?.thumbnail_path ?? null;
  }

  /** Copies a file into the library. Its row is for the caller to insert. */
  async copyIn(source: string): Promise<MediaRow> {
    const name = basename(source);
    const row = this.#newRow(name);
    const file = await stat(source).catch(() => null);
    if (!file?.isFile()) throw failure('importMain.notAFile', { name });
    await this.#arrive(row, () => copyFile(source, row.path));
    const settings: MediaSettings = { ...DEFAULT_MEDIA_SETTINGS, playMode: row.kind === 'audio' ? 'once' : 'loop' };
    return { ...row, size_bytes: file.size, settings: JSON.stringify(settings) };
  }

  /** The same for a file that came inside a document. */
  async writeIn(fileName: string, bytes: Uint8Array): Promise<MediaRow> {
    const row = this.#newRow(fileName);
    await this.#arrive(row, () => writeFile(row.path, bytes));
    return { ...row, size_bytes: bytes.length };
  }

  insert(row: MediaRow): void {
    this.#sql.insert.run(row);
    this.arriving.delete(row.path);
    this.#names.look(row.path);
  }

  /** As the church's library has it. A file that is here already keeps its path, its thumbnail and its age. */
  upsert(row: MediaRow): void {
    this.#sql.upsert.run(row);
  }

  /** The file stays until the clean-up. */
  remove(id: string): void {
    this.#sql.remove.run(id);
  }

  /** The name that is shown; the file keeps its own. */
  rename(id: string, fileName: string): void {
    this.#sql.rename.run(fileName, id);
  }

  /** Where the waveform of a film or sound is kept once it was measured. */
  waveformFile(id: string): string {
    return this.#besideThumbnail(id, '.wave.json');
  }

  /** Where a file from the church's library goes. */
  pathFor(id: string, fileName: string): string {
    return join(this.folder, storedName(id, fileName));
  }

  /** When the file is in its place. */
  setSha256(id: string, sha256: string): void {
    this.#sql.setSha256.run(sha256, id);
    this.#names.look(this.pathOf(id) ?? '');
  }

  /** They were found there. */
  placeFiles(places: readonly FilePlace[]): void {
    this.#needs.db.transaction(() => {
      for (const place of places) this.#sql.place.run(place);
    })();
    for (const { path } of places) this.#names.look(path);
  }

  setSettings(id: string, settings: MediaSettings): void {
    this.#sql.setSettings.run(JSON.stringify(settings), id);
  }

  /** What is known already stays where nothing was found. True when the file can be shown and could not before, or the other way round. */
  saveProbe(id: string, { width, height, durationMs, thumbnail }: MediaProbe): boolean {
    const path = this.#besideThumbnail(id, '.png');
    const row = this.row(id);
    if (!row) return false;
    if (thumbnail) {
      mkdirSync(dirname(path), { recursive: true });
      writeFileSync(path, thumbnail);
    }
    this.#sql.saveProbe.run({ id, width, height, duration_ms: durationMs, thumbnail_path: thumbnail && path });
    const couldShow = !this.#unshowable.delete(id);
    const canShow = row.kind === 'audio' || width !== null;
    if (!canShow) this.#unshowable.add(id);
    return canShow !== couldShow;
  }

  #besideThumbnail(id: string, ending: string): string {
    return join(this.folder, 'thumbnails', `${checkedId(id)}${ending}`);
  }

  #newRow(fileName: string): MediaRow {
    const kind = mediaKind(fileName);
    if (!kind) throw failure('importMain.notMedia', { name: fileName });
    const id = randomUUID();
    return {
      id,
      kind,
      path: this.pathFor(id, fileName),
      file_name: basename(fileName),
      size_bytes: 0,
      sha256: null,
      width: null,
      height: null,
      duration_ms: null,
      thumbnail_path: null,
      settings: JSON.stringify(DEFAULT_MEDIA_SETTINGS),
      created_at: new Date(this.#needs.clock.now()).toISOString(),
    };
  }

  async #arrive({ path }: MediaRow, write: () => Promise<void>): Promise<void> {
    await mkdir(this.folder, { recursive: true });
    this.arriving.add(path);
    await write().catch((error) => {
      this.arriving.delete(path);
      throw error;
    });
  }

  #toItem(row: MediaRow): MediaItem {
    return {
      id: row.id,
      kind: row.kind,
      fileName: row.file_name,
      sizeBytes: row.size_bytes,
      width: row.width,
      height: row.height,
      durationMs: row.duration_ms,
      createdAt: row.created_at,
      url: mediaUrl(row.id, row.file_name),
      thumbUrl: row.thumbnail_path === null ? null : thumbUrl(row.id),
      settings: cleanMediaSettings(JSON.parse(row.settings)),
      missing: !this.#names.has(row.path),
      downloading: this.downloading.has(row.id),
      unshowable: this.#unshowable.has(row.id),
    };
  }
}
