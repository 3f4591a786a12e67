/*
 * Checks the undo label for a switch given true, for one given another truthy value, for a plain
 * setting and for a key without its own label.
 */
import { expect, test } from 'vitest';
import { settingLabel } from './settingLabel.ts';

test.each([
  ['remote.enabled', true, 'turn on remote control'],
  ['remote.enabled', 'yes', 'turn off remote control'],
  ['remote.port', 7380, 'change the remote port'],
  ['automation.schedules', [], 'change automation.schedules'],
])('undo names a change of %s to %j', (key, value, label) => {
  expect(settingLabel(key, value)()).toBe(label);
});
