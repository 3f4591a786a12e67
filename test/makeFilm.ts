import { execFileSync } from 'node:child_process';

/** A small film, or a PNG, of what ffmpeg draws by itself, such as `color=red:d=2`. */
export function makeFilm(path: string, source: string): void {
  const coding = path.endsWith('.png') ? [] : ['-pix_fmt', 'yuv420p', ...(path.endsWith('.webm') ? VP8 : H264)];
  execFileSync('ffmpeg', ['-v', 'error', '-y', '-f', 'lavfi', '-i', source, ...coding, path]);
}

const VP8 = ['-c:v', 'libvpx', '-deadline', 'realtime', '-cpu-used', '8', '-b:v', '2M'];
const H264 = ['-c:v', 'libx264', '-preset', 'veryfast'];
