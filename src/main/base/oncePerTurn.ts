export interface OncePerTurn {
  (): void;
  /** Settles when the work that is due has been done; at once when none is. */
  done(): Promise<void>;
}

/** Any number of calls in one turn of the loop do the work once, after all that the turn changed. */
export function oncePerTurn(work: () => void): OncePerTurn {
  let due: Promise<void> | null = null;
  const run = (done: () => void) => {
    due = null;
    try {
      work();
    } finally {
      done();
    }
  };
  const call = () => {
    due ??= new Promise((done) => setImmediate(run, done));
  };
  return Object.assign(call, { done: async () => due ?? undefined });
}
