/** Does one thing after the other, also when the one before has failed: its failure reaches only who asked for it. */
export type InTurn = <Result>(work: () => Result | Promise<Result>) => Promise<Result>;

export function inTurn(): InTurn {
  let last: Promise<unknown> = Promise.resolve();
  return (work) => {
    const done = last.then(work);
    last = done.catch(() => null);
    return done;
  };
}
