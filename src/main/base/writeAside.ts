import { renameSync, writeFileSync } from 'node:fs';
import { rename, writeFile } from 'node:fs/promises';

/** Whole on the disk before it takes its name: a reader finds the old content or this, also after a power cut. */
export async function writeAside(file: string, content: string, part = `${file}.part`): Promise<void> {
  await writeFile(part, content, { flush: true });
  await rename(part, file);
}

/** The same while the program starts: nothing else goes on meanwhile. */
export function writeAsideSync(file: string, content: string): void {
  writeFileSync(`${file}.part`, content, { flush: true });
  renameSync(`${file}.part`, file);
}
