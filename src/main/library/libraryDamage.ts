import SQLite from 'better-sqlite3';

/** Whether the database fails because its file is not sound, or none of its own. */
export const isDamage = (error: unknown): error is Error =>
  error instanceof SQLite.SqliteError && /^SQLITE_(CORRUPT|NOTADB)/.test(error.code);

/**
 * What is wrong inside the file, in the database's own words. Null when it is sound, and when it cannot be opened for another reason: whoever
 * opens it next hears why.
 */
export function libraryDamage(file: string): string | null {
  try {
    const db = new SQLite(file, { fileMustExist: true });
    try {
      const found = db.pragma('quick_check(1)', { simple: true });
      return found === 'ok' ? null : String(found);
    } finally {
      db.close();
    }
  } catch (error) {
    return isDamage(error) ? error.message : null;
  }
}
