import { rmSync } from 'node:fs';
import { rm } from 'node:fs/promises';

/** The file itself goes last: what is left of its log must never lie beside another one. */
const withSides = (file: string): string[] => [`${file}-journal`, `${file}-wal`, `${file}-shm`, file];

/** With the files that the database keeps beside it. None of them needs to be there. */
export async function removeDatabase(file: string): Promise<void> {
  for (const path of withSides(file)) await rm(path, { force: true });
}

/** The same before the program has started. */
export function removeDatabaseSync(file: string): void {
  for (const path of withSides(file)) rmSync(path, { force: true });
}
