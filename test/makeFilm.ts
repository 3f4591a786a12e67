import { execFileSync } from 'node:child_process';

/** A small film of what ffmpeg draws by itself, such as `color=red:d=2`; one that only gets brighter, or a still picture. */
export function makeFilm(path: string, source: string): void {
  const fast = path.endsWith('.webm') ? ['-c:v', 'libvpx', '-deadline', 'realtime', '-cpu-used', '8', '-b:v', '2M'] : [];
  execFileSync('ffmpeg', ['-v', 'error', '-y', '-f', 'lavfi', '-i', source, ...fast, path]);
}
