import { readFileSync } from 'node:fs';
import { basename } from 'node:path';
import type { Clock } from '../base/clock.ts';
import { decodeText } from '../base/decodeText.ts';
import { readZip } from '../base/readZip.ts';
import { BibleImportError } from './files/BibleImportError.ts';
import { parseBookNames } from './files/bookNames.ts';
import { checked, parseBible } from './files/parseBible.ts';
import type { BibleMeta, ParsedBible } from './files/parsedBible.ts';
import { parseVpl } from './files/parseVpl.ts';
import { InstalledBibles, type InstallRecord, type Origin } from './InstalledBibles.ts';

/** What was read, or the code of the problem that `importProblem` puts into words. */
export type ReadBible = { problem: string } | { problem: null; meta: BibleMeta; notes: string[] };

/** Lives in a worker: reads one Bible, which is then installed, and removes others. */
export class BibleWriter {
  readonly #clock: Clock;
  #bible: ParsedBible | null = null;

  constructor(clock: Clock) {
    this.#clock = clock;
  }

  readFile(path: string): ReadBible {
    return this.#read(() => parseBible(basename(path), decodeText(readFileSync(path))));
  }

  /** `vpl` is the archive of the text, `usfx` one with the translation's own names of the books. */
  async readDownload(id: string, meta: BibleMeta, vpl: Uint8Array, usfx: Uint8Array | null): Promise<ReadBible> {
    const texts = await readZip(vpl, (name) => name.endsWith('_vpl.xml')).catch(() => new Map<string, Buffer>());
    const [first] = texts.values();
    const text = texts.get(`${id}_vpl.xml`) ?? first;
    if (!text) return { problem: 'not-a-bible' };
    const bookNames = usfx ? await readBookNames(usfx) : {};
    return this.#read(() => ({ ...checked(parseVpl(decodeText(text), meta)), bookNames }));
  }

  /** Puts what was read into the database `file`. */
  install(file: string, id: string, origin: Origin): InstallRecord {
    if (!this.#bible) throw new Error('No Bible was read');
    return new InstalledBibles({ file, clock: this.#clock }).install(id, this.#bible, origin);
  }

  remove(file: string, id: string): void {
    new InstalledBibles({ file, clock: this.#clock }).remove(id);
  }

  #read(parse: () => ParsedBible): ReadBible {
    try {
      const bible = parse();
      this.#bible = bible;
      return { problem: null, meta: bible.meta, notes: bible.notes };
    } catch (error) {
      if (error instanceof BibleImportError) return { problem: error.message };
      throw error;
    }
  }
}

/** Without them the books have their English names, so no fault of this archive stops an install. */
async function readBookNames(usfx: Uint8Array): Promise<Record<string, string>> {
  const files = await readZip(usfx, (name) => /(^|\/)BookNames\.xml$/.test(name)).catch(() => new Map<string, Buffer>());
  const [file] = files.values();
  return file ? parseBookNames(decodeText(file)) : {};
}
