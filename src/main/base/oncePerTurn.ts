/** At least one, where there are any. */
export type Reasons<Reason> = [Reason] extends [never] ? [] : [Reason, ...Reason[]];

export interface OncePerTurn<Reason = never> {
  (...reasons: Reasons<Reason>): void;
  /** Settles when the work that is due has been done; at once when none is. */
  done(): Promise<void>;
}

/**
 * Any number of calls in one turn of the loop do the work once, after all that the turn changed and with every reason that was named. Work
 * that fails leaves its reasons to the next time.
 */
export function oncePerTurn<Reason = never>(work: (reasons: ReadonlySet<Reason>) => void): OncePerTurn<Reason> {
  let due: Promise<void> | null = null;
  let named = new Set<Reason>();
  const run = (done: () => void) => {
    const reasons = named;
    due = null;
    named = new Set();
    try {
      work(reasons);
    } catch (error) {
      named = new Set([...reasons, ...named]);
      throw error;
    } finally {
      done();
    }
  };
  const call = (...reasons: Reasons<Reason>) => {
    for (const reason of reasons) named.add(reason);
    due ??= new Promise((done) => setImmediate(run, done));
  };
  return Object.assign(call, { done: async () => due ?? undefined });
}
