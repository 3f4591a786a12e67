import { failure } from '../../../i18n/said.ts';
import type { Address, NdiBinding, NdiSource } from './NdiBinding.ts';
import { fourCCName, NDI } from './ndiValues.ts';

export interface NdiCapturedFrame {
  data: Uint8Array<ArrayBuffer>;
  width: number;
  height: number;
  /** Bytes from one row to the next: there may be some between the pixels of two. */
  stride: number;
  /** "BGRA" or "BGRX", if nothing else was asked for. */
  fourCC: string;
  /** Null when the sender told none. */
  timestamp: bigint | null;
  /** Frames a second; 0 when the sender told none. */
  fps: number;
}

export interface NdiReceiverOptions {
  colorFormat?: keyof typeof NDI.colorFormat;
  /** By which the sender knows it. */
  receiverName?: string;
}

/** The library marks a missing one by the largest number that it has. No clock comes near. */
const NO_TIMESTAMP = 9n * 10n ** 18n;

/** The pictures of one source. */
export class NdiReceiver {
  readonly source: NdiSource;
  readonly #ndi: NdiBinding;
  #handle: Address | null;
  readonly #frame: Address;

  constructor(
    ndi: NdiBinding,
    source: NdiSource | string,
    { colorFormat = 'BGRX_BGRA', receiverName = 'Orvella' }: NdiReceiverOptions = {},
  ) {
    this.source = typeof source === 'string' ? { name: source, url: '' } : source;
    const { name } = this.source;
    if (!name) throw new Error('An NDI receiver needs the name of a source.');
    this.#ndi = ndi;
    this.#handle = ndi.recvCreate(this.source, NDI.colorFormat[colorFormat], NDI.bandwidth.highest, receiverName);
    if (this.#handle === null) throw failure('broadcastMain.ndiConnectFailed', { name });
    this.#frame = ndi.allocVideoFrame();
  }

  get closed(): boolean {
    return this.#handle === null;
  }

  /** The newest frame; null when none has come since the last one. With a time-out it blocks until one comes. */
  capture(timeoutMs = 0): NdiCapturedFrame | null {
    if (this.#handle === null) throw new Error(`The NDI receiver for "${this.source.name}" is closed.`);
    const kind = this.#ndi.recvCaptureVideo(this.#handle, this.#frame, Math.max(0, Math.round(timeoutMs)));
    if (kind !== NDI.frameType.video) return null;
    try {
      return this.#read();
    } finally {
      this.#ndi.recvFreeVideo(this.#handle, this.#frame);
    }
  }

  /** 1 while it is connected, else 0. */
  connections(): number {
    return this.#handle === null ? 0 : this.#ndi.recvConnections(this.#handle);
  }

  /** May be called again. */
  close(): void {
    if (this.#handle === null) return;
    this.#ndi.recvDestroy(this.#handle);
    this.#handle = null;
    this.#ndi.freeVideoFrame(this.#frame);
  }

  #read(): NdiCapturedFrame | null {
    const frame = this.#ndi.decodeVideoFrame(this.#frame);
    const { p_data: data, xres: width, yres: height, line_stride_in_bytes: stride, frame_rate_N: n, frame_rate_D: d } = frame;
    if (data === null || width <= 0 || height <= 0 || stride <= 0) return null;
    const timestamp = BigInt(frame.timestamp);
    return {
      data: this.#ndi.copyBytes(data, stride * height),
      width,
      height,
      stride,
      fourCC: fourCCName(frame.FourCC),
      timestamp: timestamp >= NO_TIMESTAMP ? null : timestamp,
      fps: d > 0 ? n / d : 0,
    };
  }
}
