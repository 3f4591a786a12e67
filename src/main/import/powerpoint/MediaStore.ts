import { MAX_FILE_BYTES } from '../../base/readZip.ts';
import { MAX_UNPACKED_BYTES, type PptxPackage } from './PptxPackage.ts';

/** A picture or film of the slides, which name it by its `key`. */
export interface DraftMedia {
  key: string;
  fileName: string;
  data: Uint8Array<ArrayBuffer>;
}

/** What the slides of one presentation show, each file once however often it is shown. */
export class MediaStore {
  readonly #pkg: PptxPackage;
  readonly #keys = new Set<string>();
  #bytes = 0;

  constructor(pkg: PptxPackage) {
    this.#pkg = pkg;
  }

  /** The key of a part, which is its path; null when there is none, or when it is more than the memory should hold. */
  add(key: string): string | null {
    if (this.#keys.has(key)) return key;
    const size = this.#pkg.sizeOf(key);
    if (size === null || size > MAX_FILE_BYTES || this.#bytes + size > MAX_UNPACKED_BYTES) return null;
    this.#bytes += size;
    this.#keys.add(key);
    return key;
  }

  /** In the order in which they were first shown, without those that are no longer `used`. */
  async list(used: ReadonlySet<string>): Promise<DraftMedia[]> {
    const keys = [...this.#keys].filter((key) => used.has(key));
    const files = await this.#pkg.unpack(new Set(keys));
    return keys.flatMap((key) => {
      const data = files.get(key);
      return data ? { key, fileName: key.slice(key.lastIndexOf('/') + 1), data } : [];
    });
  }
}
