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

/** One named picture on the network. */
export interface NdiSender {
  readonly name: string;
  /** Fails for a frame that is no picture, and after `close`. */
  send(frame: NdiSendFrame): void;
  /** Who receives it now. */
  connections(): number;
  /** May be called again. */
  close(): void;
}
