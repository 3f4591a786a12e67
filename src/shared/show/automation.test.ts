import { expect, test } from 'vitest';
import { isPlayerDevice, playerDeviceId } from './automation.ts';

test('a web player is known by its name alone', () => {
  const name = 'Player: Foyer';
  expect(playerDeviceId(name)).toMatch(/^player-[\da-f]{8}$/);
  expect(isPlayerDevice({ id: playerDeviceId(name), name })).toBe(true);
  expect(isPlayerDevice({ id: 'booth', name })).toBe(false);
  expect(isPlayerDevice(null)).toBe(false);
});

test('every computer finds the same id, also for a name with a sign beyond the usual letters', () => {
  expect(playerDeviceId('a')).toBe('player-e40c292c');
  expect(playerDeviceId('Player: 🎵')).toBe('player-1394026d');
});
