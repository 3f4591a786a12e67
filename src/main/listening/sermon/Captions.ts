import type { CaptionLine } from '../../../shared/listening/captions.ts';

const KEPT = 20;
/** For whoever opens in the middle of the sermon. */
const RECENT = 4;

/** The last lines of the sermon, each in its place however often it is heard better. */
export class Captions {
  readonly #lines = new Map<string, CaptionLine>();

  put(line: CaptionLine): void {
    this.#lines.set(line.id, line);
    for (const id of this.#lines.keys()) if (this.#lines.size > KEPT) this.#lines.delete(id);
  }

  /** The oldest first. */
  recent(): CaptionLine[] {
    return [...this.#lines.values()].slice(-RECENT);
  }

  /** With what is there already; null for a line that is no longer kept. */
  translated(id: string, translations: CaptionLine['translations']): CaptionLine | null {
    const line = this.#lines.get(id);
    if (!line) return null;
    const merged = { ...line, translations: { ...line.translations, ...translations } };
    this.#lines.set(id, merged);
    return merged;
  }
}
