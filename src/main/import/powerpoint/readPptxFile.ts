/*
 * Checks the extension before reading anything, then passes the bytes, the bare file name as a
 * possible title and the film setting to `importPptx`.
 */
import { basename } from 'node:path';
import { failure } from '../../../i18n/said.ts';
import { extensionOf } from '../fileNames.ts';
import { readSmall } from '../readSmall.ts';
import { importPptx, type PresentationDraft } from './importPptx.ts';

export async function readPptxFile(path: string, keepVideo: boolean): Promise<PresentationDraft> {
  if (extensionOf(path) !== 'pptx') throw failure('importMain.onlyPptx');
  return importPptx(await readSmall(path), basename(path), { keepVideo });
}
