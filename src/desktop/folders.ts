import { existsSync } from 'node:fs';
import { mkdir, readdir, stat } from 'node:fs/promises';
import { homedir, userInfo } from 'node:os';
import { basename, dirname, join, resolve } from 'node:path';
import type { FolderChoice, FolderWords, Question, SaveChoice } from './desktop.ts';

/** What the page shows while the operator chooses. */
export interface FolderDialog {
  title: string;
  words: FolderWords;
  /** Where he may begin. */
  places: { name: string; path: string }[];
  folder: Folder;
  /** Of the file that is to be written; null when only a folder is wanted. */
  name: string | null;
}

export interface Folder {
  path: string;
  /** Null at the top. */
  above: string | null;
  folders: { name: string; path: string }[];
}

/** Shows the dialog. Answers the folder and the name of the file in it; nothing when the operator cancels. */
type Browse = (dialog: FolderDialog) => Promise<string[]>;

export async function chooseFolder({ title, start, words }: FolderChoice, browse: Browse): Promise<string | null> {
  const [folder] = await browse({ title, words, places: await folderPlaces(), folder: await readFolder(start), name: null });
  return folder ?? null;
}

export async function chooseSaveFile(
  choice: SaveChoice,
  browse: Browse,
  ask: (question: Question) => Promise<number>,
): Promise<string | null> {
  const { title, start, words, name, ending } = choice;
  const [folder, typed] = await browse({ title, words, places: await folderPlaces(), folder: await readFolder(start), name });
  if (folder === undefined || !typed) return null;
  const file = join(folder, typed.toLowerCase().endsWith(`.${ending}`) ? basename(typed) : `${basename(typed)}.${ending}`);
  if (!existsSync(file)) return file;

  const buttons = [words.cancel, words.replace];
  const replace = await ask({ kind: 'warning', title, message: words.exists, detail: file, buttons, preset: 0, dismissed: 0 });
  return replace ? file : chooseSaveFile({ ...choice, start: folder, name: basename(file) }, browse, ask);
}

/** What the operator looks into when he chooses a folder. One that is gone shows the nearest above it. */
export async function readFolder(wanted: string | null): Promise<Folder> {
  let path = wanted === null ? homedir() : resolve(wanted);
  while (!existsSync(path) && dirname(path) !== path) path = dirname(path);
  const entries = await readdir(path, { withFileTypes: true });
  const named = entries
    .filter(({ name }) => !name.startsWith('.'))
    .map((entry) => ({ entry, name: entry.name, path: join(path, entry.name) }));
  const isFolder = await Promise.all(
    named.map(({ entry, path }) => entry.isDirectory() || (entry.isSymbolicLink() && leadsToFolder(path))),
  );
  const folders = named.filter((_, n) => isFolder[n]).map(({ name, path }) => ({ name, path }));
  const above = dirname(path);
  return { path, above: above === path ? null : above, folders: folders.sort((a, b) => a.name.localeCompare(b.name)) };
}

export async function makeFolder(inside: string, name: string): Promise<Folder> {
  const path = join(inside, name);
  if (dirname(path) !== resolve(inside)) throw new Error(`${name} is no name for a folder`);
  await mkdir(path);
  return readFolder(path);
}

/** Where to begin: the user's own folder, then every drive, such as a memory stick. */
async function folderPlaces(): Promise<{ name: string; path: string }[]> {
  const mounts = await Promise.all(mountPoints().map((folder) => readFolder(folder).catch(() => null)));
  const drives = process.platform === 'win32' ? driveLetters() : mounts.flatMap((mount) => mount?.folders ?? []);
  return [{ name: basename(homedir()) || homedir(), path: homedir() }, ...drives];
}

const leadsToFolder = (path: string) =>
  stat(path).then(
    (found) => found.isDirectory(),
    () => false,
  );

/** The folders that hold one folder for each drive. */
function mountPoints(): string[] {
  const { username } = userInfo();
  const places = process.platform === 'darwin' ? ['/Volumes'] : [`/media/${username}`, `/run/media/${username}`, '/mnt'];
  return places.filter((place) => existsSync(place));
}

const driveLetters = () =>
  [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ'].map((letter) => ({ name: `${letter}:`, path: `${letter}:\\` })).filter(({ path }) => existsSync(path));
