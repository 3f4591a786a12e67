import { existsSync, readdirSync } from 'node:fs';
import { readdir } from 'node:fs/promises';
import { basename, dirname } from 'node:path';
import type { Clock } from '../../base/clock.ts';

/** How long a file that somebody moves by hand may pass for what it was, while somebody asks for it. */
const KEEP_MS = 1000;

export interface FolderNamesNeeds {
  clock: Pick<Clock, 'now'>;
  /** Files have come or gone by another hand. */
  onChange(): void;
}

interface Known {
  names: Set<string>;
  readAt: number;
}

/**
 * Tells whether files are there without a look at each. A folder is read whole when it is first asked for, which is at the start; after that
 * aside, at most once a second, since its drive may be slow to answer.
 */
export class FolderNames {
  readonly #needs: FolderNamesNeeds;
  readonly #folders = new Map<string, Known>();

  constructor(needs: FolderNamesNeeds) {
    this.#needs = needs;
  }

  has(path: string): boolean {
    const folder = dirname(path);
    const now = this.#needs.clock.now();
    const known = this.#folders.get(folder) ?? { names: namesIn(folder), readAt: now };
    this.#folders.set(folder, known);
    if (now - known.readAt >= KEEP_MS) {
      known.readAt = now;
      void this.#readAgain(folder, known);
    }
    return known.names.has(nameOf(path));
  }

  /** This one file may just have come. */
  look(path: string): void {
    const folder = dirname(path);
    const known = this.#folders.get(folder);
    if (!known) return;
    if (existsSync(path)) known.names.add(nameOf(path));
    else known.names.delete(nameOf(path));
    // What is just being read of the folder may be from before.
    this.#folders.set(folder, { ...known });
  }

  async #readAgain(folder: string, known: Known): Promise<void> {
    // Without its folder no file is there.
    const names = asNames(await readdir(folder).catch(() => []));
    if (this.#folders.get(folder) !== known) return;
    const same = names.size === known.names.size && [...names].every((name) => known.names.has(name));
    known.names = names;
    if (!same) this.#needs.onChange();
  }
}

/** Some disks write an accent otherwise than it was given to them. */
const asNames = (names: string[]) => new Set(names.map((name) => name.normalize()));
const nameOf = (path: string) => basename(path).normalize();

function namesIn(folder: string): Set<string> {
  try {
    return asNames(readdirSync(folder));
  } catch {
    return new Set();
  }
}
