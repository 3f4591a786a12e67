/** Whoever asks for what is already under way waits for the same answer: a double click installs once. */
export function joined<Result>(running: Map<string, Promise<Result>>, what: string, begin: () => Promise<Result>): Promise<Result> {
  const underWay = running.get(what);
  if (underWay) return underWay;
  const work = begin().finally(() => running.delete(what));
  running.set(what, work);
  return work;
}
