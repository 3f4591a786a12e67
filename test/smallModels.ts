import { closeSync, copyFileSync, mkdirSync, openSync, readFileSync, writeSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { WHISPER_MODELS, type WhisperModels } from '../src/shared/listening/whisperModels.ts';

export const SMALL_MODEL_FILE = fileURLToPath(new URL('fixtures/ggml-tiny.en-q5_1.bin', import.meta.url));

const small = { size: 32_166_155, sha256: '3b7e1c5104d3767c105131d0380d0069fec5b10ad3948b119dcc2f5c1f1dd1c0' };

/** A real speech model that is small enough for tests stands for both of the program. It mishears rare names of books. */
export const SMALL_MODELS: WhisperModels = {
  fast: { ...WHISPER_MODELS.fast, ...small },
  accurate: { ...WHISPER_MODELS.accurate, ...small },
};

export const smallModel = (): Buffer => readFileSync(SMALL_MODEL_FILE);

/** Puts it into a data folder, for a program that was given `SMALL_MODELS`. */
export const installSmallModel = (folder: string): void => copyFileSync(SMALL_MODEL_FILE, pathIn(folder));

/** The program as its users start it knows a model by its size: there the small one gets a very long last word, which nobody says. */
export function installLengthenedModel(folder: string): void {
  const model = smallModel();
  const { at, length } = lastWord(model);
  const added = WHISPER_MODELS.fast.size - model.length;
  const file = openSync(pathIn(folder), 'w');
  writeSync(file, model.subarray(0, at));
  writeSync(file, Uint32Array.of(length + added));
  writeSync(file, model.subarray(at + 4, at + 4 + length));
  // What lies between is a hole, which takes no room on the disk.
  writeSync(file, model.subarray(at + 4 + length), 0, null, at + 4 + length + added);
  closeSync(file);
}

function pathIn(folder: string): string {
  const models = join(folder, 'models/whisper');
  mkdirSync(models, { recursive: true });
  return join(models, SMALL_MODELS.fast.file);
}

/** Where the length of the last word stands: after a head of twelve numbers, a table of filters and all other words. */
function lastWord(model: Buffer): { at: number; length: number } {
  const filters = 12 * 4;
  let at = filters + 8 + 4 * model.readInt32LE(filters) * model.readInt32LE(filters + 4);
  const words = model.readInt32LE(at);
  at += 4;
  for (let word = 1; word < words; word++) at += 4 + model.readUInt32LE(at);
  return { at, length: model.readUInt32LE(at) };
}
