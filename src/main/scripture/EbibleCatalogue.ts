import { mkdir, readFile, stat } from 'node:fs/promises';
import { dirname } from 'node:path';
import type { CatalogueEntry, Translation } from '../../shared/scripture/bibles.ts';
import type { Clock } from '../base/clock.ts';
import type { Log } from '../base/log.ts';
import { reasonOf } from '../base/reasonOf.ts';
import { within } from '../base/within.ts';
import { writeAside } from '../base/writeAside.ts';
import { buildCatalogue } from './buildCatalogue.ts';
import { type CatalogueRow, ebibleAddresses, ebibleTerms, parseEbibleCatalogue } from './ebible.ts';

const FRESH_MS = 24 * 60 * 60 * 1000;
/** The Bible Library waits for it. */
const LIST_WITHIN_MS = 15_000;

export interface EbibleCatalogueNeeds {
  /** The address of the folder in which the site's texts lie; ends in a slash. */
  site: string;
  /** Where the list is kept from one day to the next. */
  file: string;
  clock: Clock;
  log: Pick<Log, 'warn'>;
  fetchText(url: string, signal: AbortSignal): Promise<string>;
}

interface Loaded {
  rows: readonly CatalogueRow[];
  /** They may be old: the site gave no list. */
  offline: boolean;
}

/** What the open-Bible site has, by its list, which is read anew once a day. */
export class EbibleCatalogue {
  readonly #needs: EbibleCatalogueNeeds;
  #rows: readonly CatalogueRow[] = [];
  #loading: Promise<Loaded> | null = null;

  constructor(needs: EbibleCatalogueNeeds) {
    this.#needs = needs;
  }

  /** Never fails. Whoever asks meanwhile waits for the same answer. */
  load(): Promise<Loaded> {
    this.#loading ??= this.#load().finally(() => {
      this.#loading = null;
    });
    return this.#loading;
  }

  /** Among the rows last read. */
  row(id: string): CatalogueRow | null {
    return this.#rows.find((row) => row.id === id) ?? null;
  }

  addresses(id: string): ReturnType<typeof ebibleAddresses> {
    return ebibleAddresses(this.#needs.site, id);
  }

  /** What the Bible Library lists, by the rows last read. `downloaded` are the site's ids of texts that are here. */
  entries(usable: readonly Translation[], downloaded: ReadonlySet<string>): CatalogueEntry[] {
    return buildCatalogue({ usable, rows: this.#rows, downloaded, termsOf: ebibleTerms(this.#needs.site) });
  }

  async #load(): Promise<Loaded> {
    if (this.#rows.length === 0) this.#rows = await this.#stored();
    if (this.#rows.length > 0 && (await this.#isFresh())) return { rows: this.#rows, offline: false };
    const fetched = await this.#fetch();
    this.#rows = fetched ?? this.#rows;
    return { rows: this.#rows, offline: !fetched };
  }

  async #stored(): Promise<CatalogueRow[]> {
    try {
      return parseEbibleCatalogue(await readFile(this.#needs.file, 'utf8'));
    } catch {
      // Nothing was ever kept, or it is damaged: the site is asked.
      return [];
    }
  }

  async #isFresh(): Promise<boolean> {
    const { file, clock } = this.#needs;
    const kept = await stat(file).catch(() => null);
    // A file of the future was kept before the computer's clock was put right.
    return kept !== null && Math.abs(clock.now() - kept.mtimeMs) < FRESH_MS;
  }

  /** Null when the site gives no list that can be used; the one from before is then kept. */
  async #fetch(): Promise<CatalogueRow[] | null> {
    const { site, clock, log, fetchText } = this.#needs;
    try {
      const text = await within(LIST_WITHIN_MS, clock, (signal) => fetchText(`${site}translations.csv`, signal));
      const rows = parseEbibleCatalogue(text);
      if (rows.length === 0) throw new Error('it is empty');
      await this.#keep(text).catch((error) => log.warn(`The list of open Bibles could not be kept: ${error}`));
      return rows;
    } catch (error) {
      log.warn(`The list of open Bibles could not be refreshed: ${reasonOf(error)}`);
      return null;
    }
  }

  async #keep(text: string): Promise<void> {
    const { file } = this.#needs;
    await mkdir(dirname(file), { recursive: true });
    await writeAside(file, text);
  }
}
