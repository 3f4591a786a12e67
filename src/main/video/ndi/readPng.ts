import { promisify } from 'node:util';
import { inflate as inflateWith } from 'node:zlib';

const inflate = promisify<Buffer, { chunkSize: number }, Buffer>(inflateWith);

const SIGNATURE_BYTES = 8;
/** Length, name and checksum around the data of each part. */
const PART_BYTES = 12;
/** Of the pictures with these colours: three or four bytes a pixel. */
const PIXEL_BYTES = new Map([
  [2, 3],
  [6, 4],
]);

const UP = 2;

export interface Picture {
  width: number;
  height: number;
  /** BGRA, rows without gaps. */
  data: Uint8Array<ArrayBuffer>;
}

/** A picture as the browser paints a page: eight bits a colour, premultiplied. Here they come straight, as other programs expect them. */
export async function readPng(png: Uint8Array): Promise<Picture> {
  const { width, height, pixelBytes, packed } = readParts(Buffer.from(png.buffer, png.byteOffset, png.length));
  const rowBytes = width * pixelBytes;
  const rows = await inflate(packed, { chunkSize: (rowBytes + 1) * height + 1 });
  const data = new Uint8Array(4 * width * height);
  const pixels = new Uint32Array(data.buffer);
  const unchanged = Buffer.alloc(rowBytes);
  let above: Buffer = unchanged;
  for (let y = 0; y < height; y++) {
    const start = y * (rowBytes + 1);
    const filter = rows[start] ?? 0;
    const row = rows.subarray(start + 1, start + 1 + rowBytes);
    // Most rows around words are like the one above them.
    if (filter === UP && y > 0 && row.equals(unchanged)) {
      pixels.copyWithin(y * width, (y - 1) * width, y * width);
      continue;
    }
    unfilter(filter, row, above, pixelBytes);
    if (pixelBytes === 4) writeStraight(row, pixels, y * width);
    else writeOpaque(row, pixels, y * width);
    above = row;
  }
  return { width, height, data };
}

function readParts(png: Buffer) {
  const packed: Buffer[] = [];
  let head = { width: 0, height: 0, pixelBytes: 0 };
  for (let at = SIGNATURE_BYTES; at + PART_BYTES <= png.length; ) {
    const length = png.readUInt32BE(at);
    const name = png.toString('latin1', at + 4, at + 8);
    const data = png.subarray(at + 8, at + 8 + length);
    if (name === 'IHDR') {
      const pixelBytes = data[8] === 8 && data[12] === 0 ? PIXEL_BYTES.get(data[9] ?? 0) : undefined;
      if (!pixelBytes) throw new Error('The browser painted a picture of an unknown kind');
      head = { width: data.readUInt32BE(0), height: data.readUInt32BE(4), pixelBytes };
    } else if (name === 'IDAT') packed.push(data);
    at += PART_BYTES + length;
  }
  return { ...head, packed: Buffer.concat(packed) };
}

/** Each byte is stored as its difference from what its neighbours let expect. */
function unfilter(filter: number, row: Uint8Array, above: Uint8Array, step: number): void {
  const { length } = row;
  if (filter === 1) for (let i = step; i < length; i++) row[i] = at(row, i) + at(row, i - step);
  else if (filter === UP) for (let i = 0; i < length; i++) row[i] = at(row, i) + at(above, i);
  else if (filter === 3) for (let i = 0; i < length; i++) row[i] = at(row, i) + ((left(row, i, step) + at(above, i)) >> 1);
  else if (filter === 4) {
    for (let i = 0; i < length; i++) row[i] = at(row, i) + nearest(left(row, i, step), at(above, i), left(above, i, step));
  }
}

// biome-ignore lint/style/noNonNullAssertion: it lies within the row, and a test for each of eight million bytes takes its time
const at = (row: Uint8Array, i: number): number => row[i]!;
const left = (row: Uint8Array, i: number, step: number): number => (i < step ? 0 : at(row, i - step));

function nearest(a: number, b: number, c: number): number {
  const [toA, toB, toC] = [Math.abs(b - c), Math.abs(a - c), Math.abs(a + b - 2 * c)];
  if (toA <= toB && toA <= toC) return a;
  return toB <= toC ? b : c;
}

function writeOpaque(row: Uint8Array, pixels: Uint32Array, start: number): void {
  for (let i = 0, pixel = start; i < row.length; i += 3, pixel++) {
    pixels[pixel] = 0xff000000 | (at(row, i) << 16) | (at(row, i + 1) << 8) | at(row, i + 2);
  }
}

function writeStraight(row: Uint8Array, pixels: Uint32Array, start: number): void {
  for (let i = 0, pixel = start; i < row.length; i += 4, pixel++) {
    const alpha = at(row, i + 3);
    if (alpha === 0) continue;
    let [red, green, blue] = [at(row, i), at(row, i + 1), at(row, i + 2)];
    if (alpha < 255) [red, green, blue] = [straight(red, alpha), straight(green, alpha), straight(blue, alpha)];
    pixels[pixel] = (alpha << 24) | (red << 16) | (green << 8) | blue;
  }
}

const straight = (colour: number, alpha: number): number => Math.min(255, Math.round((colour * 255) / alpha));
