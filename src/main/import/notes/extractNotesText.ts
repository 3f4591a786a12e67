/*
 * Turns the bytes of a notes file into plain text. The content is looked at before the extension,
 * and what no branch can read ends in a failure that carries the quoted file name.
 */
import { basename } from 'node:path';
import { failure, mainT } from '../../../i18n/said.ts';
import { decodeText } from '../../base/decodeText.ts';
import { isCompoundFile, isZip } from '../detectFormat.ts';
import { extensionOf } from '../fileNames.ts';
import { readSmall } from '../readSmall.ts';
import { rtfToText } from '../rtfToText.ts';
import { docxText } from './docxText.ts';

const TEXT_EXTENSIONS = ['', 'txt', 'text', 'md', 'markdown'];

export const readNotesFile = async (path: string): Promise<string> => extractNotesText(await readSmall(path), basename(path));

/** The text of a preacher's notes, with the marks of its headings and lists at the beginning of their lines. */
export async function extractNotesText(bytes: Buffer, fileName: string): Promise<string> {
  const name = mainT()('notesMain.quoted', { file: fileName });
  const extension = extensionOf(fileName);
  if (isCompoundFile(bytes)) throw failure('notesMain.oldWord', { name });
  // A docx is a zip inside, so the bytes alone cannot tell it from other zips; here the extension
  // decides.
  if (isZip(bytes)) {
    if (extension !== 'docx') throw failure('notesMain.notWord', { name });
    return docxText(bytes, name);
  }
  // The zip branch has returned by now, so a docx that gets here lacks the container it needs.
  if (extension === 'docx') throw failure('notesMain.damagedDocx', { name });
  // Rich text is also known by its first five bytes, so it is converted even under a name such as
  // "notes.txt".
  if (extension === 'rtf' || bytes.toString('latin1', 0, 5) === '{\\rtf') return rtfToText(bytes);
  if (!TEXT_EXTENSIONS.includes(extension)) throw failure('notesMain.cannotRead', { name });
  return decodeText(bytes);
}
