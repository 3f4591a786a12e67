/** The highest number that a field may have. */
const LAST_FIELD = 2 ** 29 - 1;
/** Seven bits each make the 64 of the largest number. */
const LONGEST_VARINT = 10;

/**
 * A message in the protobuf wire format, read without its schema: fields by their number, each with its values in their order. What
 * is inside a value is read when it is asked for.
 */
export class ProtoMessage {
  readonly #numbers = new Map<number, number[]>();
  readonly #pieces = new Map<number, Buffer[]>();

  /** Fails for bytes that are in another format. */
  static decode(bytes: Buffer): ProtoMessage {
    const message = new ProtoMessage();
    let place = 0;

    function varint(): number {
      let value = 0;
      for (let length = 0; length < LONGEST_VARINT; length++) {
        const byte = bytes[place++];
        if (byte === undefined) break;
        // Shifts would cut at 32 bits.
        value += (byte & 0x7f) * 2 ** (7 * length);
        if (byte < 0x80) return value;
      }
      throw new Error('A number has no end');
    }

    function piece(length: number): Buffer {
      const end = place + length;
      if (end > bytes.length) throw new Error('A value runs past the end');
      const taken = bytes.subarray(place, end);
      place = end;
      return taken;
    }

    while (place < bytes.length) {
      const key = varint();
      const field = Math.floor(key / 8);
      if (field < 1 || field > LAST_FIELD) throw new Error(`No field has the number ${field}`);
      const kind = key % 8;
      if (kind === 0) add(message.#numbers, field, varint());
      else if (kind === 1) piece(8);
      else if (kind === 2) add(message.#pieces, field, piece(varint()));
      else if (kind === 5) piece(4);
      else throw new Error(`No value is of the kind ${kind}`);
    }
    return message;
  }

  has(field: number): boolean {
    return this.#numbers.has(field) || this.#pieces.has(field);
  }

  messages(field: number): ProtoMessage[] {
    return (this.#pieces.get(field) ?? []).map(ProtoMessage.decode);
  }

  /** Of a field that stands more than once, the last value counts; so for the ones below. */
  message(field: number): ProtoMessage | null {
    const bytes = this.bytes(field);
    return bytes && ProtoMessage.decode(bytes);
  }

  bytes(field: number): Buffer | null {
    return this.#pieces.get(field)?.at(-1) ?? null;
  }

  /** Empty when it is not there. */
  string(field: number): string {
    return this.bytes(field)?.toString() ?? '';
  }

  /** 0 when it is not there, or is beyond what a number can tell exactly. */
  uint(field: number): number {
    const value = this.#numbers.get(field)?.at(-1) ?? 0;
    return Number.isSafeInteger(value) ? value : 0;
  }
}

function add<T>(fields: Map<number, T[]>, field: number, value: T): void {
  const values = fields.get(field);
  if (values) values.push(value);
  else fields.set(field, [value]);
}
