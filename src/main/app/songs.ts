import type { SongCalls } from '../../bridge/calls/songs.ts';
import type { Answers } from '../../bridge/calls.ts';
import { failure } from '../../i18n/said.ts';
import { cleanText } from '../../shared/library/cleaning.ts';
import { cleanSong } from '../../shared/library/cleanSong.ts';
import { givenText } from './given.ts';
import type { Parts } from './parts.ts';

export const songAnswers = ({ songs, library }: Parts): Answers<Omit<SongCalls, 'songs.split' | 'songs.import'>> => ({
  'songs.list': (query) => songs.list(cleanText(query, 200)),
  'songs.get': (id) => {
    const song = songs.get(givenText(id));
    if (!song) throw failure('errors.songGone');
    return song;
  },
  'songs.save': (song) => library.saveSong(cleanSong(song)),
  'songs.remove': (id) => library.removeSong(givenText(id)),
});
