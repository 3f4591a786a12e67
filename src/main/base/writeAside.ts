import { renameSync, writeFileSync } from 'node:fs';
import { rename, writeFile } from 'node:fs/promises';

/** Whole on the disk before it takes its name: a reader finds the old content or this, also after a power cut. */
export async function writeAside(file: string, content: string, part = `${file}.part`): Promise<void> {
  await writeFile(part, content, { flush: true });
  await rename(part, file);
}

/** The same at once, for a few words that are the program's own: other users of the computer cannot read them. */
export function writeAsideSync(file: string, content: string): void {
  writeFileSync(`${file}.part`, content, { flush: true, mode: 0o600 });
  renameSync(`${file}.part`, file);
}
