import { emptyFrame, type FrameFormat, type LiveFrame, messageOf } from '../../shared/video/liveFrame.ts';

/** How many pixels of the picture one of its own stands for in each direction, and its bytes. */
interface Plane {
  every: number;
  bytes: number;
}
const PIXELS: readonly Plane[] = [{ every: 1, bytes: 4 }];
const APART: readonly Plane[] = [
  { every: 1, bytes: 1 },
  { every: 2, bytes: 1 },
  { every: 2, bytes: 1 },
];
const PLANES: Record<FrameFormat, readonly Plane[]> = { BGRA: PIXELS, BGRX: PIXELS, I420: APART, 'I420 BT.601': APART };

/** One picture for all who watch. It is made smaller once, when the first one wants it so. */
export class SharedPicture {
  readonly #frame: LiveFrame;
  #small: ArrayBuffer | null = null;

  constructor(frame: LiveFrame) {
    this.#frame = frame;
  }

  /** `small` is half as wide and half as high. */
  message(small: boolean): ArrayBuffer {
    if (!small) return messageOf(this.#frame);
    this.#small ??= messageOf(halved(this.#frame));
    return this.#small;
  }
}

export function halved({ width, height, fourCC, data }: LiveFrame): LiveFrame {
  const planes = PLANES[fourCC].map(({ every, bytes }) => ({
    bytes,
    from: { width: Math.ceil(width / every), height: Math.ceil(height / every) },
    to: { width: Math.ceil((width >> 1) / every), height: Math.ceil((height >> 1) / every) },
  }));
  const size = planes.reduce((sum, { bytes, to }) => sum + bytes * to.width * to.height, 0);
  const half = emptyFrame(width >> 1, height >> 1, fourCC, size);
  let [read, write] = [0, 0];
  for (const { bytes, from, to } of planes) {
    const row = from.width * bytes;
    for (let y = 0; y < to.height; y++) {
      const above = read + 2 * y * row;
      // The last row and column of an odd size stand alone.
      const below = 2 * y + 1 < from.height ? above + row : above;
      for (let x = 0; x < to.width; x++) {
        const left = 2 * x * bytes;
        const right = 2 * x + 1 < from.width ? left + bytes : left;
        for (let byte = 0; byte < bytes; byte++) {
          const sum =
            at(data, above + left + byte) + at(data, above + right + byte) + at(data, below + left + byte) + at(data, below + right + byte);
          half.data[write++] = sum >> 2;
        }
      }
    }
    read += row * from.height;
  }
  return half;
}

const at = (data: Uint8Array, place: number): number => data[place] ?? 0;
