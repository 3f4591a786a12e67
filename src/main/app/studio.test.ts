import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { later } from '../../../test/later.ts';
import { beforeStart } from '../../../test/startProgram.ts';
import { start } from './start.ts';

test('the log says that videos could not be paused when the studio was minimised', async () => {
  const given = beforeStart();
  const { db } = start(given);
  // The studio has heard by then what the start itself has changed.
  await new Promise<void>(later);
  db.exec('ALTER TABLE settings RENAME TO lost');
  given.desktop.operator.minimises(given.desktop.studio);
  await new Promise<void>(later);
  db.exec('ALTER TABLE lost RENAME TO settings');
  expect(readFileSync(given.log.file, 'utf8')).toContain('ERROR Pausing videos on minimize: SqliteError: no such table: settings');
});
