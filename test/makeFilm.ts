import { execFileSync } from 'node:child_process';
import { extname } from 'node:path';

/** A small film, or a PNG, of what ffmpeg draws by itself, such as `color=red:d=2`. No browser decodes the pictures of a `.mov`. */
export function makeFilm(path: string, source: string): void {
  const coding = path.endsWith('.png') ? [] : ['-pix_fmt', 'yuv420p', ...(CODINGS[extname(path)] ?? H264)];
  execFileSync('ffmpeg', ['-v', 'error', '-y', '-f', 'lavfi', '-i', source, ...coding, path]);
}

const CODINGS: Record<string, string[]> = {
  // With several threads it waits for itself, on a busy computer for seconds.
  '.webm': ['-threads', '1', '-c:v', 'libvpx', '-deadline', 'realtime', '-cpu-used', '8', '-b:v', '2M'],
  '.mov': ['-c:v', 'mpeg4'],
  '.mjpeg': ['-c:v', 'mjpeg', '-q:v', '4', '-strict', 'unofficial'],
};
const H264 = ['-c:v', 'libx264', '-preset', 'veryfast'];
