import { buffer } from 'node:stream/consumers';
import { crc32 } from 'node:zlib';
import { fromBufferPromise } from 'yauzl';

/** No archive that the program opens holds a larger file. */
const MAX_FILE_BYTES = 256 * 1024 * 1024;

/** The files of an archive whose names are `wanted`, by name and in their order. A damaged archive fails. */
export async function readZip(archive: Uint8Array, wanted: (name: string) => boolean): Promise<Map<string, Buffer>> {
  const files = new Map<string, Buffer>();
  const zip = await fromBufferPromise(Buffer.from(archive.buffer, archive.byteOffset, archive.byteLength));
  for await (const entry of zip.eachEntry()) {
    const name = entry.fileName;
    if (name.endsWith('/') || !wanted(name)) continue;
    if (entry.uncompressedSize > MAX_FILE_BYTES) throw new Error(`${name} is too large to be read`);
    const file = await buffer(await zip.openReadStreamPromise(entry));
    if (crc32(file) !== entry.crc32) throw new Error(`${name} is damaged`);
    files.set(name, file);
  }
  return files;
}
