import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { gunzipSync } from 'node:zlib';
import { expect, test, vi } from 'vitest';
import { startProgram, studioPage, usedFolder } from '../../../test/startProgram.ts';
import { openDatabase } from '../library/openDatabase.ts';

const DAY_MS = 24 * 60 * 60_000;

/** The program as it starts on a later day. */
async function openOn(day: number, folder: string) {
  const environment = { ORVELLA_USER_DATA: folder, ORVELLA_TEST_BACKUP_CLOCK_MS: String(day * DAY_MS) };
  const program = await startProgram(undefined, folder, environment);
  const orv = studioPage(program.desktop);
  const status = async () => (await orv.getState()).backups;
  return { ...program, orv, status };
}

const packedIn = (folder: string) => readdirSync(folder).filter((name) => name.endsWith('.db.gz'));

test('sixteen days leave fourteen daily backups, each a library', { timeout: 120_000 }, async () => {
  const folder = usedFolder();
  for (let day = 1; day <= 16; day++) {
    const { clock, quit, status } = await openOn(day, folder);
    clock.pass(15_000);
    await vi.waitFor(async () => expect((await status()).lastAt).toContain(new Date(day * DAY_MS).toISOString().slice(0, 10)), 10_000);
    await vi.waitFor(async () => expect((await status()).running).toBe(null), 10_000);
    await quit();
  }
  const backups = join(folder, 'backups');
  expect(packedIn(backups)).toHaveLength(14);
  expect(readdirSync(backups)).toHaveLength(28);
  for (const name of packedIn(backups)) {
    const library = join(folder, name.slice(0, -3));
    writeFileSync(library, gunzipSync(readFileSync(join(backups, name))));
    const { db, migrations } = openDatabase(library);
    expect(migrations.applied).toEqual([]);
    db.close();
  }
});
