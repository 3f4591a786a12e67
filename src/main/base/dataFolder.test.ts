/*
 * Checks where the data folder lies on each platform and, with real temporary folders, which
 * rights it and its subfolders get. The expected paths and mode bits are those of a POSIX host.
 */
import { chmodSync, mkdirSync, mkdtempSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { dataFolder, openDataFolder } from './dataFolder.ts';

// An empty `ORVELLA_USER_DATA` counts as unset, so the last row falls back to the platform's
// folder.
test.each<[NodeJS.Platform, NodeJS.ProcessEnv, string]>([
  ['linux', {}, '/home/ana/.config/Orvella Desktop'],
  ['linux', { XDG_CONFIG_HOME: '/settings' }, '/settings/Orvella Desktop'],
  ['darwin', {}, '/home/ana/Library/Application Support/Orvella Desktop'],
  ['win32', { APPDATA: '/roaming' }, '/roaming/Orvella Desktop'],
  ['linux', { ORVELLA_USER_DATA: '/church', XDG_CONFIG_HOME: '/settings' }, '/church'],
  ['linux', { ORVELLA_USER_DATA: '' }, '/home/ana/.config/Orvella Desktop'],
])('on %s with %o the data lie in %s', (platform, environment, folder) => {
  expect(dataFolder(environment, platform, '/home/ana')).toBe(folder);
});

test('other users of the computer see nothing of the library, and a folder that the operator has named stays as open as it was', () => {
  const named = mkdtempSync(join(tmpdir(), 'orvella-'));
  onTestFinished(() => rmSync(named, { recursive: true }));
  // `mkdtempSync` makes a folder of mode 0700; only one that is opened first can show that it
  // stays open.
  chmodSync(named, 0o755);
  // Since it exists already, `mkdirSync` in `openDataFolder` leaves its rights alone, and only the
  // `chmodSync` there closes it.
  mkdirSync(join(named, 'library'));
  const made = join(named, 'made');
  expect([openDataFolder(named), openDataFolder(made)]).toEqual([null, null]);
  const rights = [named, join(named, 'library'), join(named, 'logs'), made].map((path) => statSync(path).mode & 0o777);
  expect(rights).toEqual([0o755, 0o700, 0o700, 0o700]);
});

test('a data folder in which nothing can be kept is told with the reason', () => {
  const folder = mkdtempSync(join(tmpdir(), 'orvella-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  // A file in the place of a subfolder makes even a recursive `mkdirSync` fail.
  writeFileSync(join(folder, 'library'), '');
  expect(openDataFolder(folder)).toContain('EEXIST');
});
