import { arrayBuffer } from 'node:stream/consumers';
import { crc32 } from 'node:zlib';
import { fromBufferPromise } from 'yauzl';

/** No archive that the program opens holds a larger file. */
export const MAX_FILE_BYTES = 256 * 1024 * 1024;

/** The files of an archive that are `wanted` by name and unpacked size, by name and in their order. A damaged archive fails. */
export async function readZip(
  archive: Uint8Array,
  wanted: (name: string, bytes: number) => boolean,
): Promise<Map<string, Buffer<ArrayBuffer>>> {
  const files = new Map<string, Buffer<ArrayBuffer>>();
  const zip = await fromBufferPromise(Buffer.from(archive.buffer, archive.byteOffset, archive.byteLength));
  for await (const entry of zip.eachEntry()) {
    const name = entry.fileName;
    if (name.endsWith('/') || !wanted(name, entry.uncompressedSize)) continue;
    if (entry.uncompressedSize > MAX_FILE_BYTES) throw new Error(`${name} is too large to be read`);
    const file = Buffer.from(await arrayBuffer(await zip.openReadStreamPromise(entry)));
    if (crc32(file) !== entry.crc32) throw new Error(`${name} is damaged`);
    files.set(name, file);
  }
  return files;
}
