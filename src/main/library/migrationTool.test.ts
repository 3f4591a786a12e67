/*
 * Runs the command-line migration inside a temporary home folder and checks the status and text it
 * gives back. Environment, platform and home are passed in, so the paths of all three systems are
 * tried on whichever one runs the tests.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { migrationTool } from './migrationTool.ts';

let home: string;
beforeEach(() => {
  home = mkdtempSync(join(tmpdir(), 'orvella-tool-'));
});
afterEach(() => rmSync(home, { recursive: true }));

const run = (args: string[], platform: NodeJS.Platform = 'linux', environment = {}) => migrationTool(args, { environment, platform, home });

test('a library is brought up to date once', () => {
  // Folder a does not exist yet, so the tool has to make it as well.
  const file = join(home, 'a', 'old.db');
  expect(run(['--db', file])).toEqual({
    status: 0,
    text: expect.stringMatching(/^Database: .*old\.db\nApplied: 0001_initial, .*, 0014_service_reports\nAlready applied: 0$/),
  });
  // The second run finds the versions recorded by the first, hence none applied and 14 known.
  expect(run(['--db', file])).toEqual({
    status: 0,
    text: `Database: ${file}\nApplied: none (already up to date)\nAlready applied: 14`,
  });
});

test.each<[NodeJS.Platform, (home: string) => NodeJS.ProcessEnv, string]>([
  ['linux', () => ({}), '.config'],
  ['linux', (home) => ({ XDG_CONFIG_HOME: join(home, 'settings') }), 'settings'],
  ['darwin', () => ({}), 'Library/Application Support'],
  ['win32', (home) => ({ APPDATA: join(home, 'Roaming') }), 'Roaming'],
])('on %s the usual library is found (%#)', (platform, environment, folder) => {
  const file = join(home, folder, 'Orvella Desktop', 'library', 'orvella.db');
  expect(run([], platform, environment(home)).text).toContain(`Database: ${file}\n`);
});

test('without a file it is the library of the folder in which the program keeps its data', () => {
  const folder = join(home, 'church');
  // On Windows this variable is enough by itself; APPDATA is not set here.
  expect(run([], 'win32', { ORVELLA_USER_DATA: folder }).text).toContain(`Database: ${join(folder, 'library', 'orvella.db')}\n`);
});

test('what cannot be done is said, with the status of its kind', () => {
  // With neither APPDATA nor ORVELLA_USER_DATA there is no folder to derive, and nothing is
  // opened.
  expect(run([], 'win32')).toEqual({ status: 1, text: 'Cannot find the application data folder; pass --db <file>.' });
  for (const args of [['--db'], ['--db', '']]) expect(run(args)).toEqual({ status: 2, text: expect.stringContaining('--db <file>') });
  // 1360 bytes of plain text without the header of an SQLite file. The error has to come back as a
  // result with status 1, not be thrown.
  writeFileSync(join(home, 'song.txt'), 'Amazing grace, how sweet the sound'.repeat(40));
  expect(run(['--db', join(home, 'song.txt')])).toEqual({ status: 1, text: 'Migration failed: file is not a database' });
});
