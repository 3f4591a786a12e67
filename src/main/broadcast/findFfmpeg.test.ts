/*
 * Checks which ffmpeg is chosen from a named place and the resources folder, with a list of paths
 * in place of the disk.
 */
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { type FfmpegPaths, findFfmpeg } from './findFfmpeg.ts';

const EXE = process.platform === 'win32' ? '.exe' : '';
const came = join('resources', 'ffmpeg', `ffmpeg${EXE}`);
const other = join('other', 'ffmpeg', `ffmpeg${EXE}`);
const probe = join('other', 'ffmpeg', `ffprobe${EXE}`);

// Blanks alone count as no name, and a named folder is tried as a file first. Where no ffprobe
// lies beside the chosen ffmpeg, both paths are the same.
test.each<[string, string, string[], FfmpegPaths | null]>([
  ['the one that came with the program', '  ', [came, other], { ffmpeg: came, ffprobe: came }],
  ['the one that is named', other, [came, other, probe], { ffmpeg: other, ffprobe: probe }],
  ['the one in the folder that is named', join('other', 'ffmpeg'), [came, other, probe], { ffmpeg: other, ffprobe: probe }],
  ['another when the named one is gone', other, [came], { ffmpeg: came, ffprobe: came }],
  ['none', other, [], null],
])('%s is used', (_which, named, files, found) => {
  expect(findFfmpeg('resources', { ORVELLA_FFMPEG: named }, (path) => files.includes(path))).toEqual(found);
});
