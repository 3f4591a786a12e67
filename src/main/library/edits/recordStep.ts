import type { HistoryCommand } from './History.ts';

interface Repo<Saved> {
  put(record: Saved): void;
  remove(id: string): void;
}

/** Makes one record of a repository what it is after the step, and back. Null is a record that is not there. */
export function recordStep<Saved>(
  repo: Repo<Saved>,
  id: string,
  before: Saved | null,
  after: Saved | null,
): Pick<HistoryCommand, 'apply' | 'revert'> {
  const write = (record: Saved | null) => (record === null ? repo.remove(id) : repo.put(record));
  return { apply: () => write(after), revert: () => write(before) };
}
