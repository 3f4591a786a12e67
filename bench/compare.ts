const ROUNDS = 5;
const ROUND_MS = 200;

/** Prints how often a second `ours` is done, and beside it the plainest way to do the same on this machine. */
export function compare(what: string, ours: () => unknown, plain: () => unknown): void {
  const [done, bare] = [perSecond(ours), perSecond(plain)];
  const written = (figure: number) => Math.round(figure).toLocaleString('en').padStart(12);
  console.log(`${what.padEnd(32)}${written(done)}/s   plain ${written(bare)}/s   ratio ${(done / bare).toFixed(2)}`);
}

/** In the best of a few rounds. The last answer is looked at, so that no work can be left out. */
function perSecond(run: () => unknown): number {
  let best = 0;
  let last: unknown;
  for (let round = 0; round < ROUNDS; round++) {
    const start = performance.now();
    let done = 0;
    // Few at first, for what is slow; many later, so that looking at the clock costs nothing.
    for (let batch = 1; performance.now() - start < ROUND_MS; batch = Math.min(batch * 2, 1000)) {
      for (let i = 0; i < batch; i++) last = run();
      done += batch;
    }
    best = Math.max(best, (done * 1000) / (performance.now() - start));
  }
  if (last === undefined) throw new Error('There was nothing to measure');
  return best;
}

/** For what takes longer than a moment: the best of three runs, in milliseconds. */
export async function once(what: string, ours: () => unknown, plain: () => unknown) {
  const [took, bare] = [await best(ours), await best(plain)];
  console.log(
    `${what.padEnd(40)}${took.toFixed(1).padStart(9)} ms   plain ${bare.toFixed(1).padStart(8)} ms   ratio ${(took / bare).toFixed(2)}`,
  );
}

async function best(run: () => unknown): Promise<number> {
  let least = Number.POSITIVE_INFINITY;
  for (let round = 0; round < 3; round++) {
    const start = performance.now();
    await run();
    least = Math.min(least, performance.now() - start);
  }
  return least;
}
