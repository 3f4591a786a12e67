/*
 * A file is loaded, its format detected from name and bytes, and its content handed to the parser
 * for that format; the songs found are then cleaned one by one for the library. Parsers report
 * fatal trouble by throwing. readSongFile catches that at two levels, so a bad song costs only
 * itself and a bad file only its own songs.
 */
import { basename } from 'node:path';
import { failure, mainT, sayError } from '../../i18n/said.ts';
import { parsePlainText } from '../../shared/import/parsePlainText.ts';
import { cleanSong } from '../../shared/library/cleanSong.ts';
import type { SongDraft } from '../../shared/library/songs.ts';
import { decodeText } from '../base/decodeText.ts';
import { detectFormat, isProPresenterXml, type LyricFormat } from './detectFormat.ts';
import { titleFromFileName } from './fileNames.ts';
import { parseChordPro } from './parseChordPro.ts';
import { parseEwsx } from './parseEwsx.ts';
import { parseOpenLyrics } from './parseOpenLyrics.ts';
import { parsePro6 } from './parsePro6.ts';
import { parsePro7 } from './parsePro7.ts';
import { toSong } from './proPresenterDoc.ts';
import { readSmall } from './readSmall.ts';
import { sectionsLeftOut } from './sectionsLeftOut.ts';
import type { SongImport } from './songImport.ts';

/** Never fails: whatever is wrong with a file or one of its songs is said in the warnings, and the others come in. */
export async function readSongFile(path: string): Promise<SongImport> {
  const t = mainT();
  const name = basename(path);
  const problem = (file: string, told: string) => t('importMain.fileProblem', { file, problem: told });
  try {
    const bytes = await readSmall(path);
    const format = detectFormat(name, bytes);
    if (!format) return { items: [], warnings: [t('importMain.notSongFile', { name })] };

    const read = await importLyrics(format, bytes, name);
    const items: SongDraft[] = [];
    // The parsers' warnings do not say which file they concern, so its name is put in front.
    const warnings = read.warnings.map((warning) => problem(name, warning));
    for (const song of read.items) {
      try {
        // When cleaning throws, the next line is skipped too, so a refused song gets one warning
        // and none about lost sections.
        items.push(cleanSong(song));
        // Counts on the song as it was read, since the cleaned one is already cut: 101 sections
        // against a limit of 100 give 1.
        warnings.push(...sectionsLeftOut(song));
      } catch (error) {
        warnings.push(problem(song.title || t('names.untitled'), sayError(error, t)));
      }
    }
    return { items, warnings };
  } catch (error) {
    return { items: [], warnings: [problem(name, sayError(error, t))] };
  }
}

/**
 * Unlike readSongFile this one rejects when the content is empty or cannot be parsed, so callers
 * must handle that.
 */
export async function importLyrics(format: LyricFormat, bytes: Buffer, name: string): Promise<SongImport> {
  if (bytes.length === 0) throw failure('importMain.empty', { name });
  switch (format) {
    case 'text':
      return onlySong(readText(decodeText(bytes), name));
    case 'chordpro':
      return onlySong(parseChordPro(decodeText(bytes), name));
    case 'openlyrics':
      return parseOpenLyrics(decodeText(bytes), name);
    case 'ewsx':
      return parseEwsx(bytes, name);
    case 'propresenter':
      // Only the XML kind is text and gets decoded; the other is binary and must reach its parser
      // as raw bytes.
      return toSong(isProPresenterXml(bytes) ? parsePro6(decodeText(bytes), name) : parsePro7(bytes, name), name);
  }
}

function readText(text: string, name: string): SongDraft {
  const song = parsePlainText(text, titleFromFileName(name));
  // Text with nothing but chord lines, such as "G D", gives no sections, and the plain text parser
  // does not object itself.
  if (song.sections.length === 0) throw failure('importMain.noLyricsIn', { name });
  return song;
}

/**
 * For formats where a file holds a single song and the parser has no warnings to give.
 */
const onlySong = (song: SongDraft): SongImport => ({ items: [song], warnings: [] });
