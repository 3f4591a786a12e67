/*
 * Builds a ZIP archive in memory, with the files stored uncompressed. Each file's header and data
 * go to `bodies` and a matching entry to `directory`, which follows all the bodies and is closed
 * by the end record.
 */
import { crc32 } from 'node:zlib';

const LOCAL = 0x04034b50;
const CENTRAL = 0x02014b50;
const END = 0x06054b50;

/** An archive of files by their names. */
export function zip(files: Record<string, string | Buffer>): Buffer {
  const bodies: Buffer[] = [];
  const directory: Buffer[] = [];
  let offset = 0;
  for (const [name, content] of Object.entries(files)) {
    const data = Buffer.from(content);
    // The 26 bytes that the local header and the directory entry have in common. Both sizes are
    // equal because nothing is compressed.
    const described = Buffer.alloc(26);
    described.writeUInt16LE(20, 0);
    described.writeUInt32LE(crc32(data), 10);
    described.writeUInt32LE(data.length, 14);
    described.writeUInt32LE(data.length, 18);
    described.writeUInt16LE(name.length, 22);
    const place = Buffer.alloc(14);
    place.writeUInt32LE(offset, 10);
    bodies.push(number(LOCAL), described, Buffer.from(name), data);
    directory.push(number(CENTRAL), described.subarray(0, 2), described, place, Buffer.from(name));
    // 30 is the signature's 4 bytes plus these 26. After `a.txt` holding `hi`, the next file
    // starts at 30 + 5 + 2 = 37.
    offset += 30 + name.length + data.length;
  }
  const listed = Buffer.concat(directory);
  const end = Buffer.alloc(18);
  end.writeUInt16LE(Object.keys(files).length, 4);
  end.writeUInt16LE(Object.keys(files).length, 6);
  end.writeUInt32LE(listed.length, 8);
  end.writeUInt32LE(offset, 12);
  return Buffer.concat([...bodies, listed, number(END), end]);
}

function number(value: number): Buffer {
  const bytes = Buffer.alloc(4);
  bytes.writeUInt32LE(value);
  return bytes;
}
