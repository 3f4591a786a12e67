import { access, copyFile, mkdir, readdir, rename, rm, stat } from 'node:fs/promises';
import { basename, dirname, extname, isAbsolute, join, relative, sep } from 'node:path';

const DAY = /^\d{4}-\d{2}-\d{2}$/;

export interface MediaTrashNeeds {
  /** The trash itself. */
  folder: string;
  mediaFolder: string;
  /** Milliseconds since 1970; decides under which day a file is kept. */
  now(): number;
}

/**
 * Keeps removed media files, a folder a day, for as long as a backup could still need them: a backup holds the library's records, not
 * its files. Below a day's folder a file has the place that it had in the media folder.
 */
export class MediaTrash {
  readonly #needs: MediaTrashNeeds;
  #search: Promise<unknown> = Promise.resolve();

  constructor(needs: MediaTrashNeeds) {
    this.#needs = needs;
  }

  async discard(path: string): Promise<void> {
    const { folder, now } = this.#needs;
    await move(path, await freeName(join(folder, dayOf(now()), this.#inside(path))));
  }

  /** Brings back what was removed last. True when the file is in its place afterwards. */
  async recover(path: string): Promise<boolean> {
    if (await exists(path)) return true;
    for (const day of (await this.#days()).sort().reverse()) {
      const kept = join(day, this.#inside(path));
      if (!(await exists(kept))) continue;
      await move(kept, path);
      return true;
    }
    return false;
  }

  /** Nothing is deleted until the search has ended: it may be what is looked for. */
  async keepFor<Found>(search: () => Promise<Found>): Promise<Found> {
    const found = search();
    this.#search = found.catch(() => {});
    return found;
  }

  /** Deletes the days that had ended by then; answers how many. */
  async prune(cutoff: number): Promise<number> {
    await this.#search;
    const ended = (await this.#days()).filter((day) => endOfDay(basename(day)) <= cutoff);
    for (const day of ended) await rm(day, { recursive: true, force: true });
    return ended.length;
  }

  async empty(): Promise<void> {
    await this.prune(Number.POSITIVE_INFINITY);
  }

  async usage(): Promise<{ files: number; bytes: number }> {
    const entries = await Promise.all((await this.#days()).map((day) => readdir(day, { recursive: true, withFileTypes: true })));
    const files = entries.flat().filter((entry) => entry.isFile());
    const sizes = await Promise.all(
      files.map((file) =>
        stat(join(file.parentPath, file.name)).then(
          ({ size }) => size,
          () => 0,
        ),
      ),
    );
    return { files: files.length, bytes: sizes.reduce((sum, size) => sum + size, 0) };
  }

  /** The folders of all days; what else lies in the trash is left alone. */
  async #days(): Promise<string[]> {
    const { folder } = this.#needs;
    if (!(await exists(folder))) return [];
    const entries = await readdir(folder, { withFileTypes: true });
    return entries.filter((entry) => entry.isDirectory() && DAY.test(entry.name)).map((entry) => join(folder, entry.name));
  }

  /** A file from elsewhere keeps its name only. */
  #inside(path: string): string {
    const place = relative(this.#needs.mediaFolder, path);
    const outside = place === '' || place === '..' || place.startsWith(`..${sep}`) || isAbsolute(place);
    return outside ? basename(path) : place;
  }
}

/** In the computer's own time. */
function dayOf(ms: number): string {
  const date = new Date(ms);
  return [date.getFullYear(), date.getMonth() + 1, date.getDate()].map((part) => String(part).padStart(2, '0')).join('-');
}

function endOfDay(day: string): number {
  const [year = 0, month = 1, date = 1] = day.split('-').map(Number);
  return new Date(year, month - 1, date + 1).getTime();
}

/** The path, with a number behind the name where something lies there: `b (2).png`. */
async function freeName(path: string): Promise<string> {
  const extension = extname(path);
  const stem = path.slice(0, path.length - extension.length);
  let free = path;
  for (let number = 2; await exists(free); number++) free = `${stem} (${number})${extension}`;
  return free;
}

async function move(from: string, to: string): Promise<void> {
  await mkdir(dirname(to), { recursive: true });
  try {
    await rename(from, to);
  } catch (error) {
    if (!(error instanceof Error && 'code' in error && error.code === 'EXDEV')) throw error;
    // The trash lies on another volume. A copy that breaks off must not pass for the file.
    const part = `${to}.part`;
    await copyFile(from, part);
    await rename(part, to);
    await rm(from);
  }
}

const exists = (path: string): Promise<boolean> =>
  access(path).then(
    () => true,
    () => false,
  );
