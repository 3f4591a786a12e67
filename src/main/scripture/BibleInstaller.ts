import { open } from 'node:fs/promises';
import { basename } from 'node:path';
import { failure, mainT, sayError } from '../../i18n/said.ts';
import type { BibleTask, ImportedBible, Translation } from '../../shared/scripture/bibles.ts';
import { importProblem } from '../../shared/scripture/importProblem.ts';
import { joined } from '../base/joined.ts';
import type { Asked } from '../base/WorkerThread.ts';
import type { BibleWriter } from './BibleWriter.ts';
import type { EbibleCatalogue } from './EbibleCatalogue.ts';
import { builtInAs, type CatalogueRow, EBIBLE_PREFIX, ebibleMeta } from './ebible.ts';
import type { InstallRecord, Origin } from './InstalledBibles.ts';

const MAX_IMPORT_BYTES = 80 * 1024 * 1024;

export interface BibleInstallerNeeds {
  /** The database of the installed texts. */
  file: string;
  /** Null where nothing can be downloaded. */
  catalogue: EbibleCatalogue | null;
  /** All that can be shown, wherever it comes from. */
  translations(): Translation[];
  installed(): readonly InstallRecord[];
  /** A thread for one text: when it is stopped, the memory that a large file took is free again. */
  startWriter(): Asked<BibleWriter>;
  /** Fails in words for the operator. Progress is a share from 0 to 1. */
  download(url: string, onProgress?: (share: number) => void): Promise<Uint8Array>;
  /** The database has changed; `translations` is asked again after this. */
  onTextsChanged(): void;
  onTasksChanged(): void;
}

/** Brings texts to this computer and takes them away again. */
export class BibleInstaller {
  readonly #needs: BibleInstallerNeeds;
  readonly #tasks = new Map<string, BibleTask>();
  readonly #installs = new Map<string, Promise<Translation>>();
  readonly #imports = new Map<string, Promise<ImportedBible>>();
  /** Settles when no text is being written. */
  #written: Promise<unknown> = Promise.resolve();

  constructor(needs: BibleInstallerNeeds) {
    this.#needs = needs;
  }

  /** The downloads under way, and those that failed and were not tried again. */
  tasksNow(): BibleTask[] {
    return [...this.#tasks.values()];
  }

  /** Downloads a text of the catalogue. */
  install(id: string): Promise<Translation> {
    return joined(this.#installs, id, () => this.#install(id));
  }

  importFile(path: string): Promise<ImportedBible> {
    return joined(this.#imports, path, () => this.#import(path));
  }

  remove(id: string): Promise<InstallRecord> {
    return this.#write(async (writer) => {
      const record = this.#needs.installed().find((installed) => installed.id === id);
      if (!record) throw failure('bibleMain.notRemovable');
      await writer.ask('remove', this.#needs.file, id);
      this.#needs.onTextsChanged();
      return record;
    });
  }

  async #install(id: string): Promise<Translation> {
    const { row, address } = await this.#offered(id);
    const meta = ebibleMeta(row);
    const task: BibleTask = { id, label: `${meta.abbreviation} · ${meta.name}`, stage: 'download', progress: 0, error: null };
    const tell = (news: Partial<BibleTask>) => {
      this.#tasks.set(id, Object.assign(task, news));
      this.#needs.onTasksChanged();
    };
    tell({});
    try {
      const vpl = await this.#needs.download(address.vpl, (progress) => tell({ progress }));
      tell({ stage: 'install', progress: 1 });
      const hasOwnNames = !/^(en|$)/.test(row.languageCode);
      // Without them the books have their English names.
      const usfx = hasOwnNames ? await this.#needs.download(address.usfx).catch(() => null) : null;
      const translation = await this.#write(async (writer) => {
        const { problem } = await writer.ask('readDownload', row.id, meta, vpl, usfx);
        if (problem === 'not-a-bible') throw failure('bibleMain.downloadUnreadable');
        if (problem) throw importProblem(problem, meta.name);
        const source = meta.source ?? address.vpl;
        return this.#store(writer, id, { origin: 'download', source, catalogueId: row.id, termsUrl: address.terms });
      });
      this.#tasks.delete(id);
      this.#needs.onTasksChanged();
      return translation;
    } catch (error) {
      tell({ stage: 'failed', error: sayError(error, mainT()) });
      throw error;
    }
  }

  async #offered(id: string): Promise<{ row: CatalogueRow; address: ReturnType<EbibleCatalogue['addresses']> }> {
    const { catalogue, translations } = this.#needs;
    if (!catalogue) throw failure('bibleMain.libraryUnavailable');
    if (!id.startsWith(EBIBLE_PREFIX)) throw failure('bibleMain.notDownloadable');
    const siteId = id.slice(EBIBLE_PREFIX.length);
    const builtIn = builtInAs(siteId, translations());
    if (builtIn) throw failure('bibleMain.alreadyBuiltIn', { id: builtIn.id });
    await catalogue.load();
    const row = catalogue.row(siteId);
    if (!row?.redistributable || !row.downloadable) throw failure('bibleMain.notDownloadable');
    const installed = translations().find((known) => known.id === id);
    if (installed) throw failure('bibleMain.alreadyInstalled', { name: installed.abbreviation });
    return { row, address: catalogue.addresses(siteId) };
  }

  async #import(path: string): Promise<ImportedBible> {
    const name = basename(path);
    const size = await sizeOf(path);
    if (size === null) throw failure('bibleMain.importMissing', { name });
    if (size > MAX_IMPORT_BYTES) throw failure('bibleMain.importTooLarge', { name });

    return this.#write(async (writer) => {
      const read = await writer.ask('readFile', path);
      if (read.problem !== null) throw importProblem(read.problem, name);
      const { abbreviation, source } = read.meta;
      const id = `im:${abbreviation.toLowerCase().replace(/\s+/g, '-')}`;
      const isSame = (known: Translation) => known.id === id || known.abbreviation.toLowerCase() === abbreviation.toLowerCase();
      const clash = this.#needs.translations().find(isSame);
      if (clash) throw failure('bibleMain.importClash', { abbreviation, name: clash.name });
      const from = source ? `${source} (${name})` : name;
      const translation = await this.#store(writer, id, { origin: 'import', source: from, catalogueId: null, termsUrl: null });
      return { translation, notes: read.notes.map(noteInWords) };
    });
  }

  async #store(writer: Asked<BibleWriter>, id: string, origin: Origin): Promise<Translation> {
    await writer.ask('install', this.#needs.file, id, origin);
    this.#needs.onTextsChanged();
    const translation = this.#needs.translations().find((known) => known.id === id);
    if (!translation) throw new Error(`${id} was installed but cannot be read`);
    return translation;
  }

  /** One after the other, so that each sees what the one before has installed. */
  #write<Result>(work: (writer: Asked<BibleWriter>) => Promise<Result>): Promise<Result> {
    const written = this.#written.then(async () => {
      const writer = this.#needs.startWriter();
      try {
        return await work(writer);
      } finally {
        writer.stop();
      }
    });
    // Whoever asked for it hears of a failure; the next one only waits for its end.
    this.#written = written.catch(() => null);
    return written;
  }
}

/** Null when there is no file that can be read. */
async function sizeOf(path: string): Promise<number | null> {
  const file = await open(path).catch(() => null);
  const state = await file?.stat();
  await file?.close();
  return state?.isFile() ? state.size : null;
}

function noteInWords(note: string): string {
  const [, book] = /^book:(.*)$/s.exec(note) ?? [];
  return book === undefined ? note : mainT()('bibleMain.importSkippedBook', { book });
}
