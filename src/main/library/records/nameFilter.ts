import type { Database } from 'better-sqlite3';
import { words } from '../../../shared/library/words.ts';

/** `%` and `_` count neither in the query nor in the names: `50%` finds `Rain 50.mp4`. */
const plainName = (name: string): string => words(name).replace(/[%_]/g, '');

export const nameFilter = (query: string): string => plainName(query.trim());

/** For SQL: whether the column holds what `nameFilter` made, whatever its accents and capitals. */
export const isNamed = (column: string, filter: string): string => `(${filter} = '' OR instr(plain_name(${column}), ${filter}) > 0)`;

/** SQL itself knows the capitals of English only. */
export function addPlainName(db: Database): void {
  db.function('plain_name', { deterministic: true }, plainName);
}
