import type { HistoryCommand } from './History.ts';

interface Repo<Record> {
  put(record: Record): void;
  remove(id: string): void;
}

/** Makes one record of a repository what it is after the step, and back. Null is a record that is not there. */
export function recordStep<Record>(
  repo: Repo<Record>,
  id: string,
  before: Record | null,
  after: Record | null,
): Pick<HistoryCommand, 'apply' | 'revert'> {
  const write = (record: Record | null) => (record === null ? repo.remove(id) : repo.put(record));
  return { apply: () => write(after), revert: () => write(before) };
}
