import type { Database } from 'better-sqlite3';

export interface HistoryNeeds {
  /** A step is written whole or not at all. */
  db: Database;
  /** Runs a part of a step and answers the keys of the records that it wrote, such as `song:` with an id. */
  watch?(run: () => void): ReadonlySet<string>;
  /** After each step that was done, undone or done again, when it is stored. */
  onChange(): void;
}

/** One step. Both ways write whole records, and nothing in them waits. */
export interface HistoryCommand {
  /** Reads after "Undo" and "Redo"; a function is asked whenever it is shown, so that it follows the language. */
  label?: string | (() => string);
  apply(): void;
  revert(): void;
}

interface Entry {
  command: HistoryCommand;
  /** Grows each time: undoing may write other records than doing. */
  touched: Set<string>;
}

const LIMIT = 200;

/** Where no church shares the library. */
const unwatched = (run: () => void): ReadonlySet<string> => {
  run();
  return new Set();
};

/** What the operator changed since the start of the program, to be taken back step by step. */
export class History {
  readonly #needs: HistoryNeeds;
  /** Both with the newest last. */
  #past: Entry[] = [];
  #future: Entry[] = [];

  constructor(needs: HistoryNeeds) {
    this.#needs = needs;
  }

  get undoLabel(): string | null {
    return labelOf(this.#past.at(-1));
  }

  get redoLabel(): string | null {
    return labelOf(this.#future.at(-1));
  }

  perform(command: HistoryCommand): void {
    const entry: Entry = { command, touched: new Set() };
    this.#run(entry, 'apply');
    this.#past.push(entry);
    if (this.#past.length > LIMIT) this.#past.shift();
    this.#future = [];
    this.#needs.onChange();
  }

  /** False when there was nothing to undo. A step that fails is gone: the library is no longer as it was when the step was made. */
  undo(): boolean {
    return this.#move(this.#past, this.#future, 'revert');
  }

  /** The same the other way. */
  redo(): boolean {
    return this.#move(this.#future, this.#past, 'apply');
  }

  /** Drops the steps that wrote one of these records, which another computer has changed since. True when there were any. */
  forget(keys: readonly string[]): boolean {
    const steps = this.#past.length + this.#future.length;
    const kept = ({ touched }: Entry) => !keys.some((key) => touched.has(key));
    this.#past = this.#past.filter(kept);
    this.#future = this.#future.filter(kept);
    return this.#past.length + this.#future.length < steps;
  }

  /** When another library is opened. */
  clear(): void {
    this.#past = [];
    this.#future = [];
    this.#needs.onChange();
  }

  #move(from: Entry[], to: Entry[], way: 'apply' | 'revert'): boolean {
    const entry = from.pop();
    if (!entry) return false;
    this.#run(entry, way);
    to.push(entry);
    this.#needs.onChange();
    return true;
  }

  #run({ command, touched }: Entry, way: 'apply' | 'revert'): void {
    const { db, watch = unwatched } = this.#needs;
    const written = watch(db.transaction(() => command[way]()));
    for (const key of written) touched.add(key);
  }
}

function labelOf(entry: Entry | undefined): string | null {
  const label = entry?.command.label ?? null;
  return typeof label === 'function' ? label() : label;
}
