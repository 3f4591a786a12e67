import { basename } from 'node:path';
import { failure, mainT, sayError } from '../../i18n/said.ts';
import { parsePlainText } from '../../shared/import/parsePlainText.ts';
import { cleanSong } from '../../shared/library/cleanSong.ts';
import type { SongDraft } from '../../shared/library/songs.ts';
import { decodeText } from '../base/decodeText.ts';
import { detectFormat, type LyricFormat } from './detectFormat.ts';
import { titleFromFileName } from './fileNames.ts';
import { parseChordPro } from './parseChordPro.ts';
import { readSmall } from './readSmall.ts';
import { sectionsLeftOut } from './sectionsLeftOut.ts';

/** What one file gives to the library. */
export interface SongImport {
  items: SongDraft[];
  /** For the operator: what was left out and why. */
  warnings: string[];
}

/** Never fails: whatever is wrong with a file is said in its warnings, and the files after it come in. */
export async function readSongFile(path: string): Promise<SongImport> {
  const t = mainT();
  const name = basename(path);
  let about = name;
  try {
    const bytes = await readSmall(path);
    const format = detectFormat(name, bytes);
    if (!format) return { items: [], warnings: [t('importMain.notSongFile', { name })] };
    const song = importLyrics(format, bytes, name);
    about = song.title || t('names.untitled');
    return { items: [cleanSong(song)], warnings: sectionsLeftOut(song) };
  } catch (error) {
    return { items: [], warnings: [t('importMain.fileProblem', { file: about, problem: sayError(error, t) })] };
  }
}

export function importLyrics(format: LyricFormat, bytes: Buffer, name: string): SongDraft {
  if (bytes.length === 0) throw failure('importMain.empty', { name });
  const text = decodeText(bytes);
  if (format === 'chordpro') return parseChordPro(text, name);
  const song = parsePlainText(text, titleFromFileName(name));
  if (song.sections.length === 0) throw failure('importMain.noLyricsIn', { name });
  return song;
}
