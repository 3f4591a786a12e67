import type { Frame } from '../test/rig/readFrames.ts';

export function collect(frames: AsyncGenerator<Frame>): Frame[] {
  const seen: Frame[] = [];
  const read = async () => {
    for await (const frame of frames) seen.push(frame);
  };
  read().catch((problem) => console.error(problem));
  return seen;
}

/** When the picture was another than just before. */
export function changesSince(frames: readonly Frame[], from: number): number[] {
  return frames.flatMap(({ at, picture }, n) => (at >= from && n > 0 && !frames[n - 1]?.picture.equals(picture) ? at : []));
}

export function median(values: number[]): number {
  return values.sort((a, b) => a - b)[Math.floor(values.length / 2)] ?? Number.NaN;
}
