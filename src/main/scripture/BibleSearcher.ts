import type { ScriptureSearch } from '../../shared/scripture/bibles.ts';
import { BibleLibrary } from './BibleLibrary.ts';

/** Lives in a worker: a common word in many texts takes longer than the main loop may be held. */
export class BibleSearcher {
  readonly #libraries = new Map<string, BibleLibrary>();

  /** `file` is the database that holds the translation. */
  search(file: string, translation: string, typed: string, limit?: number): ScriptureSearch {
    const library = this.#libraries.get(file) ?? new BibleLibrary(file);
    this.#libraries.set(file, library);
    return library.search(translation, typed, limit);
  }

  /** After a text was installed in this database or removed from it. */
  forget(file: string): void {
    this.#libraries.get(file)?.close();
    this.#libraries.delete(file);
  }
}
