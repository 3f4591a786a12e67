import { basename } from 'node:path';
import type { ImportedSongs, SongCalls } from '../../bridge/calls/songs.ts';
import type { Answers } from '../../bridge/calls.ts';
import { failure, mainT } from '../../i18n/said.ts';
import { parsePlainText } from '../../shared/import/parsePlainText.ts';
import { cleanLines, cleanOptionalText, cleanText } from '../../shared/library/cleaning.ts';
import { cleanSong } from '../../shared/library/cleanSong.ts';
import { LYRIC_EXTENSIONS } from '../import/detectFormat.ts';
import type { readSongFile } from '../import/readSongFile.ts';
import { sectionsLeftOut } from '../import/sectionsLeftOut.ts';
import type { SongImport } from '../import/songImport.ts';
import { givenText, givenTexts, leftOut } from './given.ts';
import type { Parts } from './parts.ts';
import { warnOperator } from './studio.ts';
import { thread } from './thread.ts';

const MOST_FILES = 1000;

export const songAnswers = (parts: Parts): Answers<SongCalls> => {
  const { songs, library } = parts;
  return {
    'songs.list': (query) => songs.list(cleanText(query, 200)),
    'songs.get': (id) => {
      const song = songs.get(givenText(id));
      if (!song) throw failure('errors.songGone');
      return song;
    },
    'songs.save': (song) => {
      const id = library.saveSong(cleanSong(song));
      warnOperator(parts, sectionsLeftOut(song));
      return id;
    },
    'songs.remove': (id) => library.removeSong(givenText(id)),
    'songs.split': (text, title) => parsePlainText(cleanLines(text, 50_000), cleanOptionalText(title, 200)),
    'songs.import': async (given) => {
      const paths = Array.isArray(given) ? given : await chooseSongs(parts);
      const { warnings, ...songs } = await importSongs(parts, givenTexts(paths, MOST_FILES));
      return { ...songs, warnings: [...warnings, ...leftOut(paths, MOST_FILES)] };
    },
  };
};

function chooseSongs({ desktop }: Parts): Promise<string[]> {
  const t = mainT();
  const filters = [
    { name: t('dialogsMain.songFiles'), endings: LYRIC_EXTENSIONS },
    { name: t('dialogsMain.allFiles'), endings: ['*'] },
  ];
  return desktop.chooseFiles({ title: t('dialogsMain.importSongs'), filters, several: true });
}

async function importSongs(parts: Parts, paths: readonly string[]): Promise<ImportedSongs> {
  const reader = thread<{ readSongFile: typeof readSongFile }>(parts, 'songRead');
  const read: SongImport[] = [];
  // The reader itself never fails, but a file may be too much for its thread.
  for (const path of paths) read.push(await reader.ask('readSongFile', path).catch((error: Error) => unreadFile(path, error)));
  reader.stop();
  const songs = read.flatMap(({ items }) => items);
  if (songs.length > 0) await parts.backups.beforeImport(mainT()('backupMain.importingSongs'));
  const ids = parts.library.addSongs(songs);
  return { items: songs.map(({ themeId, ...song }) => song), warnings: read.flatMap(({ warnings }) => warnings), ids };
}

const unreadFile = (path: string, { message }: Error): SongImport => ({
  items: [],
  warnings: [mainT()('importMain.fileProblem', { file: basename(path), problem: message })],
});
