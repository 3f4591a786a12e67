import { spawn } from 'node:child_process';
import { createInterface } from 'node:readline';
import { goFirst } from '../../scripts/goFirst.mjs';
import { grab, type Monitor } from '../../scripts/monitors.mjs';
import { readerOf } from '../../src/desktop/readerOf.ts';

/** Of the pictures that are read, in points. */
export const WIDTH = 96;
export const HEIGHT = 54;

export type Area = Omit<Monitor, 'name'>;

export interface Frame {
  /** In ms since 1970. */
  at: number;
  /** Three bytes a point. */
  picture: Buffer;
}

/** What a part of an X server's screen shows, 60 times a second, until the signal comes. */
export async function* readFrames(display: string, area: Area, signal: AbortSignal): AsyncGenerator<Frame> {
  const filters = `scale=${WIDTH}:${HEIGHT}:flags=neighbor,showinfo=checksum=0`;
  const output = ['-pix_fmt', 'rgb24', '-fps_mode', 'passthrough', '-f', 'rawvideo', 'pipe:1'];
  const options = ['-nostats', '-copyts', ...grab(display, area), '-vf', filters, ...output];
  const reader = spawn('ffmpeg', options, { stdio: ['ignore', 'pipe', 'pipe'] });
  signal.addEventListener('abort', () => reader.kill());
  goFirst(reader);

  const read = readerOf(reader.stdout);
  let lastWords = '';
  for await (const line of createInterface(reader.stderr)) {
    // Each frame is announced with its time in microseconds; its picture follows on the other pipe.
    const time = / pts: *(\d+)/.exec(line)?.[1];
    if (time) yield { at: Math.round(Number(time) / 1000), picture: await read(3 * WIDTH * HEIGHT) };
    else lastWords = line;
  }
  if (!signal.aborted) throw new Error(`The display can no longer be read: ${lastWords}`);
}
