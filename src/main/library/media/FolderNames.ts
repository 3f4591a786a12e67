import { readdirSync } from 'node:fs';
import { basename, dirname } from 'node:path';
import type { Clock } from '../../base/clock.ts';

/** How long a file that somebody moves by hand may pass for what it was. */
const KEEP_MS = 1000;

/** Tells whether files are there without a look at each: the names in their folder are read at once, and at most once a second. */
export class FolderNames {
  readonly #clock: Clock;
  readonly #folders = new Map<string, ReadonlySet<string>>();

  constructor(clock: Clock) {
    this.#clock = clock;
  }

  has(path: string): boolean {
    const folder = dirname(path);
    const names = this.#folders.get(folder) ?? this.#read(folder);
    return names.has(basename(path).normalize());
  }

  /** After a change that is to be seen at once. */
  forget(): void {
    this.#folders.clear();
  }

  #read(folder: string): ReadonlySet<string> {
    // Some disks write an accent otherwise than it was given to them.
    const names = new Set(namesIn(folder).map((name) => name.normalize()));
    this.#folders.set(folder, names);
    this.#clock.after(KEEP_MS, () => this.#folders.delete(folder));
    return names;
  }
}

function namesIn(folder: string): string[] {
  try {
    return readdirSync(folder);
  } catch {
    // Without its folder no file is there.
    return [];
  }
}
