import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

/** A file at `place` under `folder`, with the folders that lead there. Gives its whole path. */
export function writeIn(folder: string, place: string, content = place): string {
  const path = join(folder, place);
  mkdirSync(dirname(path), { recursive: true });
  writeFileSync(path, content);
  return path;
}
