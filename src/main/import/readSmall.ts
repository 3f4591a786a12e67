import { readFile, stat } from 'node:fs/promises';
import { basename } from 'node:path';
import { failure } from '../../i18n/said.ts';

const MOST_BYTES = 200 * 1024 * 1024;

/** The whole of a file that the operator wants to import. */
export async function readSmall(path: string): Promise<Buffer> {
  const name = basename(path);
  const file = await stat(path).catch(() => null);
  if (!file?.isFile()) throw failure('importMain.notAFile', { name });
  if (file.size > MOST_BYTES) throw failure('importMain.tooLarge', { name });
  return readFile(path);
}
