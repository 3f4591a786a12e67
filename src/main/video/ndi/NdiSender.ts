import { failure } from '../../../i18n/said.ts';
import type { Address, NdiBinding } from './NdiBinding.ts';
import { frameRate, NDI } from './ndiValues.ts';

export interface NdiSendFrame {
  /** BGRA. */
  data: Uint8Array;
  width: number;
  height: number;
  /** Bytes from one row to the next. */
  stride: number;
  /** Frames a second. */
  fps: number;
}

interface Slot {
  frame: Address;
  pixels: Uint8Array;
}

/** One named picture on the network. */
export class NdiSender {
  readonly name: string;
  readonly #ndi: NdiBinding;
  #handle: Address | null;
  /** The library still reads the one while the other is filled. */
  readonly #slots: [Slot, Slot];
  #next: 0 | 1 = 0;

  constructor(ndi: NdiBinding, name: string) {
    this.name = name;
    this.#ndi = ndi;
    this.#handle = ndi.sendCreate(name, false);
    if (this.#handle === null) throw failure('broadcastMain.ndiOutputFailed', { name });
    const slot = (): Slot => ({ frame: ndi.allocVideoFrame(), pixels: new Uint8Array() });
    this.#slots = [slot(), slot()];
  }

  get closed(): boolean {
    return this.#handle === null;
  }

  /** At the caller's own pace. The bytes are his again when it returns. */
  send({ data, width, height, stride, fps }: NdiSendFrame): void {
    if (this.#handle === null) throw new Error(`The NDI output "${this.name}" is closed.`);
    if (![width, height].every((length) => Number.isInteger(length) && length > 0)) {
      throw new Error(`An NDI frame needs a whole-pixel size, not ${width}×${height}.`);
    }
    if (!Number.isInteger(stride) || stride < 4 * width) {
      throw new Error(`An NDI BGRA frame ${width} pixels wide needs a stride of at least ${4 * width} bytes, not ${stride}.`);
    }
    const bytes = stride * height;
    if (data.length < bytes) {
      throw new Error(`The NDI frame holds ${data.length} bytes; ${width}×${height} at stride ${stride} needs ${bytes}.`);
    }
    const rate = frameRate(fps);

    const slot = this.#slots[this.#next];
    if (slot.pixels.length !== bytes) {
      // Otherwise the library might read memory that is no longer there.
      this.#ndi.sendVideoAsync(this.#handle, null);
      slot.pixels = new Uint8Array(new ArrayBuffer(bytes));
    }
    slot.pixels.set(data.subarray(0, bytes));
    this.#ndi.encodeVideoFrame(slot.frame, {
      xres: width,
      yres: height,
      FourCC: NDI.fourCC.BGRA,
      frame_rate_N: rate.n,
      frame_rate_D: rate.d,
      picture_aspect_ratio: width / height,
      frame_format_type: NDI.frameFormat.progressive,
      timecode: NDI.synthesize,
      p_data: this.#ndi.addressOf(slot.pixels),
      line_stride_in_bytes: stride,
      p_metadata: null,
      timestamp: 0,
    });
    this.#ndi.sendVideoAsync(this.#handle, slot.frame);
    this.#next = this.#next === 0 ? 1 : 0;
  }

  /** Who receives it now. */
  connections(): number {
    return this.#handle === null ? 0 : this.#ndi.sendConnections(this.#handle, 0);
  }

  /** May be called again. */
  close(): void {
    if (this.#handle === null) return;
    this.#ndi.sendDestroy(this.#handle);
    this.#handle = null;
    for (const slot of this.#slots) {
      this.#ndi.freeVideoFrame(slot.frame);
      slot.pixels = new Uint8Array();
    }
  }
}
