/**
 * Four bytes a pixel, with transparency or without; or brightness and colour apart, which is half the work, mixed by the rule BT.709 or by
 * the older BT.601.
 */
export const FRAME_FORMATS = ['BGRA', 'BGRX', 'I420', 'I420 BT.601'] as const;
export type FrameFormat = (typeof FRAME_FORMATS)[number];

/** One picture of a source that moves. */
export interface LiveFrame {
  width: number;
  height: number;
  fourCC: FrameFormat;
  /** Rows without gaps, the top one first. */
  data: Uint8Array<ArrayBuffer>;
}

/** On its way a picture is one message: its width, its height and its format, then its data. */
const HEAD_BYTES = 12;

/** A message without its picture yet, which is written into `data`: no byte of it needs to be copied again. */
export function emptyFrame(width: number, height: number, fourCC: FrameFormat, bytes: number): LiveFrame {
  const message = new ArrayBuffer(HEAD_BYTES + bytes);
  const head = new DataView(message);
  head.setUint32(0, width);
  head.setUint32(4, height);
  head.setUint32(8, FRAME_FORMATS.indexOf(fourCC));
  return { width, height, fourCC, data: new Uint8Array(message, HEAD_BYTES) };
}

/** The same picture, read in another way. */
export function readAs(frame: LiveFrame, fourCC: FrameFormat): LiveFrame {
  new DataView(frame.data.buffer).setUint32(8, FRAME_FORMATS.indexOf(fourCC));
  return { ...frame, fourCC };
}

export const messageOf = ({ data }: LiveFrame): ArrayBuffer => data.buffer;

/** Fails for what is no picture. */
export function readFrame(message: ArrayBuffer): LiveFrame {
  const head = new DataView(message);
  const fourCC = FRAME_FORMATS[head.getUint32(8)];
  if (!fourCC) throw new Error('This picture has an unknown format');
  return { width: head.getUint32(0), height: head.getUint32(4), fourCC, data: new Uint8Array(message, HEAD_BYTES) };
}
