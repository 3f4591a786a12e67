import { emptyFrame, type LiveFrame } from '../../../shared/video/liveFrame.ts';
import type { PictureWatcher } from '../PictureWatcher.ts';
import { SharedPicture } from '../SharedPicture.ts';
import type { NdiCapturedFrame, NdiReceiver } from './NdiReceiver.ts';

const BYTES_A_PIXEL = 4;

/** One source on the network. It is received once, however many pages watch it. */
export class NdiInput {
  readonly #receiver: Pick<NdiReceiver, 'capture' | 'close'>;
  readonly #watchers = new Set<PictureWatcher>();
  /** In ms since 1970; null while somebody watches. */
  idleSince: number | null = null;
  /** All that have come. */
  frames = 0;

  constructor(receiver: Pick<NdiReceiver, 'capture' | 'close'>) {
    this.#receiver = receiver;
  }

  watch(watcher: PictureWatcher): void {
    this.#watchers.add(watcher);
    this.idleSince = null;
  }

  leave(watcher: PictureWatcher, now: number): void {
    this.#watchers.delete(watcher);
    if (this.#watchers.size === 0) this.idleSince = now;
  }

  /** Passes the newest picture on; null when none has come since the last one. */
  pump(): LiveFrame | null {
    const captured = this.#receiver.capture();
    if (!captured) return null;
    const frame = packed(captured);
    const picture = new SharedPicture(frame);
    for (const watcher of this.#watchers) watcher.offer(picture);
    this.frames++;
    return frame;
  }

  close(): void {
    this.#receiver.close();
  }
}

/** Without the bytes that may stand between its rows. */
export function packed({ data, width, height, stride, fourCC }: NdiCapturedFrame): LiveFrame {
  const row = BYTES_A_PIXEL * width;
  const frame = emptyFrame(width, height, fourCC === 'BGRX' ? 'BGRX' : 'BGRA', row * height);
  if (stride === row) frame.data.set(data);
  else for (let y = 0; y < height; y++) frame.data.set(data.subarray(y * stride, y * stride + row), y * row);
  return frame;
}
