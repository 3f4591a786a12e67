import { writeFileSync } from 'node:fs';

const RATE = 48_000;

/** Writes a second of a steady tone. `peak` is 1 for the loudest that a file can hold. */
export function makeTone(file: string, peak: number): string {
  const samples = Int16Array.from({ length: RATE }, (_, at) => Math.sin((at / RATE) * 440 * 2 * Math.PI) * peak * 0x7fff);
  const header = Buffer.alloc(44);
  header.write('RIFF');
  header.writeUInt32LE(36 + samples.byteLength, 4);
  header.write('WAVEfmt ', 8);
  header.writeUInt32LE(16, 16);
  // Plain samples, one channel.
  header.writeUInt16LE(1, 20);
  header.writeUInt16LE(1, 22);
  header.writeUInt32LE(RATE, 24);
  header.writeUInt32LE(RATE * 2, 28);
  header.writeUInt16LE(2, 32);
  header.writeUInt16LE(16, 34);
  header.write('data', 36);
  header.writeUInt32LE(samples.byteLength, 40);
  writeFileSync(file, Buffer.concat([header, Buffer.from(samples.buffer)]));
  return file;
}
