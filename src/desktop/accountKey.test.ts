/*
 * Runs accountKey against throwaway folders with the key ring made unreachable, once with nothing
 * kept there yet and once with the key ring's marker already in the file.
 */
import { mkdtempSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { accountKey } from './accountKey.ts';
import { seal, unseal } from './sealed.ts';

function emptyFolder(): string {
  const folder = mkdtempSync(join(tmpdir(), 'orvella-key-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  return folder;
}

test('without a key ring secrets are readable at the next start, for this user alone, and not with another folder’s key', async () => {
  vi.stubEnv('DBUS_SESSION_BUS_ADDRESS', 'unix:path=/nowhere');
  onTestFinished(() => void vi.unstubAllEnvs());
  const folder = emptyFolder();
  // The order counts: the first call writes the file, the second reads the same key back from it.
  const [key, next, other] = [await accountKey(folder), await accountKey(folder), await accountKey(emptyFolder())];
  if (!key || !next || !other) throw new Error('There is no key');
  const secret = seal(key, 'grace');

  // One byte short, the secret gives null even with the right key, not an exception.
  expect([unseal(next, secret), unseal(other, secret), unseal(key, secret.subarray(1))]).toEqual(['grace', null, null]);
  expect(statSync(join(folder, 'secrets.key')).mode & 0o777).toBe(0o600);
});

test('secrets of the key ring wait for it when it cannot be reached', async () => {
  vi.stubEnv('DBUS_SESSION_BUS_ADDRESS', 'unix:path=/nowhere');
  onTestFinished(() => void vi.unstubAllEnvs());
  const folder = emptyFolder();
  // Must match IN_KEY_RING to the letter; any other text here would be replaced by a new key.
  writeFileSync(join(folder, 'secrets.key'), 'in the key ring of the system');
  expect(await accountKey(folder)).toBeNull();
});
