import { execFile } from 'node:child_process';
import { mkdir } from 'node:fs/promises';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { onTestFinished, vi } from 'vitest';
import { brightness, judge, shareOf, type Wrong } from './judge.ts';
import { type Area, HEIGHT, readFrames, WIDTH } from './readFrames.ts';

const run = promisify(execFile);

/** Between two frames that were read. A flash could hide in a longer gap. */
export const LONGEST_GAP_MS = 100;
const STILL_MS = 500;
const PICTURES = '.cache/pictures';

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
  const end = new AbortController();
  onTestFinished(() => end.abort());
  const frames = readFrames(display, area, end.signal);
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

  /** Once it has stood still for a moment, as after a fade. */
  async still(): Promise<Buffer> {
    await this.shown();
    const isStill = () => this.#readAt - (this.#frames.at(-1)?.from ?? 0) > STILL_MS && this.#frames.at(-1)?.picture;
    return (await vi.waitUntil(isStill, { timeout: 10_000, interval: 5 })) || Buffer.alloc(0);
  }

  /** What comes next is what counts: while all is made ready, nothing has to be seen without a gap. */
  async startAfresh(): Promise<void> {
    await this.shown();
    this.#frames.length = 0;
    this.#longestGapMs = 0;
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

  /** Of each picture since the last call, from 0 to 255. */
  async brightnesses(): Promise<{ at: number; brightness: number }[]> {
    await this.shown();
    return this.#frames.splice(0).map(({ from, picture }) => ({ at: from, brightness: brightness(picture) }));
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
