/*
 * Kills a process while it writes songs to a database, then opens the file and checks that what
 * was reported as stored is there. The child prints a line for each song, and the loop ends when
 * its output closes.
 */
import { spawn } from 'node:child_process';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import { fileURLToPath } from 'node:url';
import { expect, onTestFinished, test } from 'vitest';
import { openDatabase } from '../src/main/library/openDatabase.ts';
import { SongsRepo } from '../src/main/library/records/SongsRepo.ts';

const writer = fileURLToPath(new URL('writeSongs.ts', import.meta.url));
const run = `import { runnerImport } from 'vite'; await runnerImport(${JSON.stringify(writer)}, { configFile: false });`;

test('what was stored is there when the program is killed in the middle of writing', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'orvella-killed-'));
  const file = join(folder, 'orvella.db');
  const child = spawn(process.execPath, ['--input-type=module', '--eval', run, file], { stdio: ['ignore', 'pipe', 'inherit'] });
  onTestFinished(async () => {
    child.kill('SIGKILL');
    await rm(folder, { recursive: true });
  });
  let stored = 0;
  for await (const line of createInterface(child.stdout)) {
    stored = Number(line) + 1;
    if (stored === 200) child.kill('SIGKILL');
  }
  expect(stored).toBeGreaterThanOrEqual(200);

  const { db, migrations } = openDatabase(file);
  // The file must open with its schema complete, with no migration left to apply.
  expect(migrations.applied).toEqual([]);
  expect(db.pragma('integrity_check', { simple: true })).toBe('ok');
  const songs = new SongsRepo(db);
  // With 200 stored this is 99: songs 0 to 99 must carry “again”. For later ones toMatch accepts
  // either title, as it looks for a part.
  const edited = (stored - 1) >> 1;
  for (let n = 0; n < stored; n++) {
    expect(songs.get(`${n}`)?.title).toMatch(n <= edited ? `Song ${n} again` : `Song ${n}`);
  }
  // Of the song that was being written there is all or nothing.
  expect(songs.list('verse', 10_000)).toHaveLength(songs.list('', 10_000).length);
  db.close();
});
