import { expect, test } from 'vitest';
import { dataFolder } from './dataFolder.ts';

test.each<[NodeJS.Platform, NodeJS.ProcessEnv, string]>([
  ['linux', {}, '/home/ana/.config/Orvella'],
  ['linux', { XDG_CONFIG_HOME: '/settings' }, '/settings/Orvella'],
  ['darwin', {}, '/home/ana/Library/Application Support/Orvella'],
  ['win32', { APPDATA: '/roaming' }, '/roaming/Orvella'],
  ['linux', { ORVELLA_USER_DATA: '/church', XDG_CONFIG_HOME: '/settings' }, '/church'],
  ['linux', { ORVELLA_USER_DATA: '' }, '/home/ana/.config/Orvella'],
])('on %s with %o the data lie in %s', (platform, environment, folder) => {
  expect(dataFolder(environment, platform, '/home/ana')).toBe(folder);
});
