import { isId } from '../../../shared/library/isId.ts';

/** What most file systems allow, less the ending of a file that is still being fetched. */
const LONGEST = 255 - '.part'.length;

/**
 * A file of the library on the disk: its id, which comes from outside for files of the church's library, and its name, cut where it is
 * too long. The operator sees the whole name.
 */
export function storedName(id: string, fileName: string): string {
  const name = fileName.split(/[\\/]/).at(-1) ?? '';
  const [ending = ''] = /\.[a-z\d]{1,8}$/i.exec(name) ?? [];
  const letters = [...name.slice(0, name.length - ending.length)];
  const stored = () => `${checkedId(id)}-${letters.join('')}${ending}`;
  while (Buffer.byteLength(stored()) > LONGEST) letters.pop();
  return stored();
}

/** Before an id becomes part of a path. */
export function checkedId(id: string): string {
  if (!isId(id)) throw new Error('Not the id of a media file');
  return id;
}
