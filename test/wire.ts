/** The fields of a message by their numbers. A list stands for a field that is repeated. */
export interface Message {
  [field: number]: Value | Value[];
}
type Value = number | string | Buffer | Message;

/** A message in the protobuf wire format. */
export function wire(message: Message): Buffer {
  const fields = Object.entries(message).flatMap(([field, given]) =>
    (Array.isArray(given) ? given : [given]).map((value) => {
      if (typeof value === 'number') return Buffer.concat([varint(Number(field) * 8), varint(value)]);
      const bytes = typeof value === 'string' || Buffer.isBuffer(value) ? Buffer.from(value) : wire(value);
      return Buffer.concat([varint(Number(field) * 8 + 2), varint(bytes.length), bytes]);
    }),
  );
  return Buffer.concat(fields);
}

function varint(value: number): Buffer {
  const bytes: number[] = [];
  let left = value;
  for (; left >= 0x80; left = Math.floor(left / 0x80)) bytes.push((left % 0x80) + 0x80);
  return Buffer.from([...bytes, left]);
}
