import type { Database } from 'better-sqlite3';

/** Sign-ins and keys, paired phones and control apps, and the settings of the computer itself: whatever backup is restored, they stay. */
const KEPT = {
  secrets: 'true',
  api_clients: 'true',
  settings: "key LIKE 'backup.%' OR key LIKE 'remote.%' OR key LIKE 'follow.%' OR key = 'cloud.useKey'",
};

/** Takes them from the library that was open before. All of them, or none when that fails. */
export function keepThisComputer(db: Database, previous: string): void {
  db.prepare('ATTACH ? AS prev').run(previous);
  try {
    db.transaction(() => {
      for (const [table, kept] of Object.entries(KEPT)) {
        const columns = sharedColumns(db, table);
        if (columns === '') continue;
        db.exec(`DELETE FROM main.${table} WHERE ${kept}`);
        db.exec(`INSERT INTO main.${table} (${columns}) SELECT ${columns} FROM prev.${table} WHERE ${kept}`);
      }
    })();
  } finally {
    db.exec('DETACH prev');
  }
}

/** The two libraries may be of different versions. Empty when one of them lacks the table. */
function sharedColumns(db: Database, table: string): string {
  const columnsIn = (schema: string) => db.prepare<string[], string>('SELECT name FROM pragma_table_info(?, ?)').pluck().all(table, schema);
  const before = new Set(columnsIn('prev'));
  const shared = columnsIn('main').filter((name) => before.has(name));
  return shared.map((name) => `"${name.replaceAll('"', '""')}"`).join();
}
