/**
 * A message between a page and the main process: plain JSON, or, when it holds byte or float arrays, their bytes behind it:
 * the length of the head (4 bytes), the head, then each array on a place that 4 divides.
 */
/** From the main process to a page. The other way go calls with their number and messages with null: `[number | null, channel, args]`. */
export type ToPage = ['push', channel: string, values: unknown[]] | ['answer', call: number, outcome: 'done' | 'failed', value: unknown];

/** A page tells this through the browser, in place of a token, when its socket has closed under it. */
export const SOCKET_LOST = 'socket lost';

type Bytes = Uint8Array | Float32Array;

const MARK = 'orvella:array';

export function toFrame(message: unknown): string | Uint8Array<ArrayBuffer> {
  if (!holdsBytes(message)) return JSON.stringify(message);
  const arrays: Bytes[] = [];
  let size = 0;
  const text = JSON.stringify(message, function (this: Record<string, unknown>, name, value: unknown) {
    // Not `value`: a Node buffer has turned itself into a list there.
    const array = this[name];
    if (!isBytes(array)) return value;
    const mark = { [MARK]: [array instanceof Uint8Array ? 'bytes' : 'floats', size, array.byteLength] };
    arrays.push(array);
    size += four(array.byteLength);
    return mark;
  });
  const head = new TextEncoder().encode(text);
  const frame = new Uint8Array(4 + four(head.length) + size);
  new DataView(frame.buffer).setUint32(0, head.length);
  frame.set(head, 4);
  let at = 4 + four(head.length);
  for (const array of arrays) {
    frame.set(new Uint8Array(array.buffer, array.byteOffset, array.byteLength), at);
    at += four(array.byteLength);
  }
  return frame;
}

export function fromFrame<Message = unknown>(frame: string | ArrayBuffer): Message {
  if (typeof frame === 'string') return JSON.parse(frame);
  const headLength = new DataView(frame).getUint32(0);
  const start = 4 + four(headLength);
  return JSON.parse(new TextDecoder().decode(new Uint8Array(frame, 4, headLength)), (_name, value: unknown) => {
    const mark = isRecord(value) ? value[MARK] : undefined;
    if (!Array.isArray(mark)) return value;
    const [kind, at, length] = mark;
    return kind === 'bytes' ? new Uint8Array(frame, start + at, length) : new Float32Array(frame, start + at, length / 4);
  });
}

const four = (length: number) => Math.ceil(length / 4) * 4;
const isBytes = (value: unknown): value is Bytes => value instanceof Uint8Array || value instanceof Float32Array;
const isRecord = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null;

function holdsBytes(value: unknown): boolean {
  if (!isRecord(value)) return false;
  if (isBytes(value)) return true;
  for (const name in value) if (holdsBytes(value[name])) return true;
  return false;
}
