import { existsSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { Tokenizer } from '@huggingface/tokenizers';
import { InferenceSession, Tensor } from 'onnxruntime-node';
import { failure } from '../../i18n/said.ts';

const MODEL = 'onnx/model_quantized.onnx';
const MODEL_FILES = ['config.json', 'tokenizer.json', 'tokenizer_config.json', MODEL];

export const EMBEDDING_DIM = 384;
/** The model knows no longer texts. */
const MAX_TOKENS = 512;

/** Turns texts into vectors that point the same way when they mean the same. */
export class Embedder {
  readonly #tokenizer: Tokenizer;
  readonly #session: InferenceSession;

  private constructor(tokenizer: Tokenizer, session: InferenceSession) {
    this.#tokenizer = tokenizer;
    this.#session = session;
  }

  static async load(dir: string): Promise<Embedder> {
    const missing = MODEL_FILES.filter((file) => !existsSync(join(dir, file)));
    if (missing.length > 0) throw failure('aiMain.modelIncomplete', { dir, files: missing.join(', ') });
    const json = async (file: string) => JSON.parse(await readFile(join(dir, file), 'utf8'));
    const tokenizer = new Tokenizer(await json('tokenizer.json'), await json('tokenizer_config.json'));
    // Texts are so short that several threads only wait for each other.
    const session = await InferenceSession.create(join(dir, MODEL), { intraOpNumThreads: 1, interOpNumThreads: 1 });
    return new Embedder(tokenizer, session);
  }

  /**
   * A vector of unit length for each text, in their order. Each text has a run of its own: in a common one they would be filled up to the
   * longest, which takes longer, and share their rounding, which blurs them.
   */
  async embed(texts: readonly string[]): Promise<Float32Array[]> {
    const vectors: Float32Array[] = [];
    for (const text of texts) vectors.push(await this.#vector(text));
    return vectors;
  }

  dispose(): Promise<void> {
    return this.#session.release();
  }

  async #vector(text: string): Promise<Float32Array> {
    const { ids } = this.#tokenizer.encode(text);
    // The last one marks the end.
    const tokens = ids.length > MAX_TOKENS ? [...ids.slice(0, MAX_TOKENS - 1), ...ids.slice(-1)] : ids;
    const input = (numbers: BigInt64Array) => new Tensor('int64', numbers, [1, tokens.length]);
    const { last_hidden_state: states } = await this.#session.run({
      input_ids: input(BigInt64Array.from(tokens, BigInt)),
      attention_mask: input(new BigInt64Array(tokens.length).fill(1n)),
      token_type_ids: input(new BigInt64Array(tokens.length)),
    });
    if (!(states?.data instanceof Float32Array)) throw new Error('The sentence model gave no vectors');
    return meanDirection(states.data);
  }
}

/** Of the vectors of all tokens, which lie one after the other. */
function meanDirection(states: Float32Array): Float32Array {
  const sum = new Float32Array(EMBEDDING_DIM);
  for (let i = 0; i < states.length; i++) sum[i % EMBEDDING_DIM] = (sum[i % EMBEDDING_DIM] ?? 0) + (states[i] ?? 0);
  const length = Math.hypot(...sum);
  return sum.map((component) => component / length);
}
