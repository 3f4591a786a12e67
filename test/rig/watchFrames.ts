import { execFile, spawn } from 'node:child_process';
import { mkdir } from 'node:fs/promises';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import type { Readable } from 'node:stream';
import { promisify } from 'node:util';
import { onTestFinished, vi } from 'vitest';
import { grab, type Monitor } from '../../scripts/monitors.mjs';
import { judge, shareOf, type Wrong } from './judge.ts';

const run = promisify(execFile);

const WIDTH = 96;
const HEIGHT = 54;
/** Between two frames that were read. A flash could hide in a longer gap. */
const LONGEST_GAP_MS = 100;
const PICTURES = '.cache/pictures';

type Area = Omit<Monitor, 'name'>;

/** One frame, or several equal ones in a row. */
interface Frames {
  /** In ms since 1970. */
  from: number;
  count: number;
  /** Three bytes a point. */
  picture: Buffer;
}

export interface WrongFrames extends Wrong {
  from: string;
  count: number;
  /** The file that shows them. */
  picture: string;
}

/** Reads a part of an X server's screen 60 times a second, from now until the running test has finished. */
export async function watchFrames(display: string, area: Area): Promise<FrameWatch> {
  const frames = readFrames(display, area);
  // Ffmpeg takes a pause after its first frame.
  await frames.next();
  const watch = new FrameWatch(frames);
  await watch.shown();
  return watch;
}

export class FrameWatch {
  readonly #frames: Frames[] = [];
  #readAt = 0;
  #longestGapMs = 0;
  #problem: unknown = null;

  constructor(frames: ReturnType<typeof readFrames>) {
    this.#read(frames).catch((problem) => {
      this.#problem = problem;
    });
  }

  /** Waits until the display shows nothing but this colour. Without a colour: until all has been read that it showed before this call. */
  async shown(colour?: string): Promise<void> {
    const calledAt = Date.now();
    const isShown = () => {
      if (this.#problem) throw this.#problem;
      const last = this.#frames.at(-1);
      return last && this.#readAt >= calledAt && !(colour && judge(last.picture, [colour]));
    };
    await vi.waitUntil(isShown, { timeout: 10_000, interval: 5 });
  }

  /** Waits until the display shows some of this colour, as it does when a text of it stands there. */
  async showsSome(colour: string): Promise<void> {
    await vi.waitUntil(() => shareOf(this.#frames.at(-1)?.picture ?? Buffer.alloc(0), colour) > 0.005, { timeout: 10_000, interval: 5 });
  }

  /** Those since the last call. `judge` says what `allowed` means. */
  async wrongFrames({ allowed = null }: { allowed?: readonly string[] | null } = {}): Promise<WrongFrames[]> {
    await this.shown();
    const gapMs = this.#longestGapMs;
    const frames = this.#frames.splice(0);
    this.#longestGapMs = 0;
    if (gapMs > LONGEST_GAP_MS) throw new Error(`The display was not read for ${gapMs} ms: a flash may have passed unseen`);

    const wrong = frames.flatMap((seen) => {
      const judged = judge(seen.picture, allowed);
      return judged ? { ...seen, ...judged } : [];
    });
    const files = await save(wrong.map(({ picture }) => picture));
    return wrong.map((seen, n) => ({ ...seen, from: new Date(seen.from).toISOString(), picture: files[n] ?? '' }));
  }

  async #read(frames: ReturnType<typeof readFrames>): Promise<void> {
    for await (const { at, picture } of frames) {
      if (this.#readAt) this.#longestGapMs = Math.max(this.#longestGapMs, at - this.#readAt);
      this.#readAt = at;
      const last = this.#frames.at(-1);
      if (last?.picture.equals(picture)) last.count++;
      else this.#frames.push({ from: at, count: 1, picture });
    }
  }
}

async function* readFrames(display: string, area: Area): AsyncGenerator<{ at: number; picture: Buffer }> {
  const filters = `scale=${WIDTH}:${HEIGHT}:flags=neighbor,showinfo=checksum=0`;
  const output = ['-pix_fmt', 'rgb24', '-fps_mode', 'passthrough', '-f', 'rawvideo', 'pipe:1'];
  const options = ['-nostats', '-copyts', ...grab(display, area), '-vf', filters, ...output];
  const reader = spawn('ffmpeg', options, { stdio: ['ignore', 'pipe', 'pipe'] });
  onTestFinished(() => {
    reader.kill();
  });

  const pictures = pieces(reader.stdout, 3 * WIDTH * HEIGHT);
  let lastWords = '';
  for await (const line of createInterface(reader.stderr)) {
    // Each frame is announced with its time in microseconds; its picture follows on the other pipe.
    const time = / pts: *(\d+)/.exec(line)?.[1];
    const picture = time ? (await pictures.next()).value : null;
    if (picture) yield { at: Math.round(Number(time) / 1000), picture };
    else lastWords = line;
  }
  throw new Error(`The display can no longer be read: ${lastWords}`);
}

/** Cuts a stream into pieces of equal size. */
async function* pieces(from: Readable, size: number): AsyncGenerator<Buffer, null> {
  let rest = Buffer.alloc(0);
  for await (const chunk of from) {
    rest = Buffer.concat([rest, chunk]);
    for (; rest.length >= size; rest = rest.subarray(size)) yield rest.subarray(0, size);
  }
  return null;
}

/** Each as a PNG file, large enough to look at. */
async function save(pictures: Buffer[]): Promise<string[]> {
  if (pictures.length === 0) return [];
  await mkdir(PICTURES, { recursive: true });
  const name = join(PICTURES, `wrong-${Date.now()}`);
  const input = ['-f', 'rawvideo', '-pixel_format', 'rgb24', '-video_size', `${WIDTH}x${HEIGHT}`, '-i', 'pipe:0'];
  const saving = run('ffmpeg', ['-v', 'error', ...input, '-vf', 'scale=iw*10:-1:flags=neighbor', `${name}-%d.png`]);
  saving.child.stdin?.end(Buffer.concat(pictures));
  await saving;
  return pictures.map((_, n) => `${name}-${n + 1}.png`);
}
