import { dirname, join } from 'node:path';

/** The whole paths of the two programs. Where there is no ffprobe, it is ffmpeg as well. */
export interface FfmpegPaths {
  ffmpeg: string;
  ffprobe: string;
}

const EXE = process.platform === 'win32' ? '.exe' : '';

/** The one that the setting `ORVELLA_FFMPEG` names, itself or by its folder, else the one that came with the program. */
export function findFfmpeg(resources: string, environment: NodeJS.ProcessEnv, isFile: (path: string) => boolean): FfmpegPaths | null {
  const named = environment.ORVELLA_FFMPEG?.trim();
  const places = [...(named ? [named, join(named, `ffmpeg${EXE}`)] : []), join(resources, 'ffmpeg', `ffmpeg${EXE}`)];
  const ffmpeg = places.find(isFile);
  if (ffmpeg === undefined) return null;
  const ffprobe = join(dirname(ffmpeg), `ffprobe${EXE}`);
  return { ffmpeg, ffprobe: isFile(ffprobe) ? ffprobe : ffmpeg };
}
