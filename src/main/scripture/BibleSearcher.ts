import type { ScriptureSearch } from '../../shared/scripture/bibles.ts';
import type { OwnNames } from '../../shared/scripture/books.ts';
import { BibleLibrary } from './BibleLibrary.ts';

/** Lives in a worker: a common word in many texts takes longer than the main loop may be held. */
export class BibleSearcher {
  readonly #libraries = new Map<string, BibleLibrary>();

  /** `file` is the database that holds the translation; without `ownNames`, those of the translation are read. */
  search(file: string, translation: string, typed: string, limit?: number, ownNames?: OwnNames): ScriptureSearch {
    return this.#library(file).search(translation, typed, limit, ownNames);
  }

  #library(file: string): BibleLibrary {
    const known = this.#libraries.get(file);
    if (known?.isCurrent()) return known;
    known?.close();
    const library = new BibleLibrary(file);
    this.#libraries.set(file, library);
    return library;
  }
}
