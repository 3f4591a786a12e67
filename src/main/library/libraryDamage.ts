import SQLite from 'better-sqlite3';

/**
 * What is wrong inside the file, in the database's own words. Null when it is sound, and when it cannot be opened at all: whoever opens it
 * next hears why.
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
    return error instanceof SQLite.SqliteError && error.code.startsWith('SQLITE_CORRUPT') ? error.message : null;
  }
}
