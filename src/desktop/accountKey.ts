import { randomBytes } from 'node:crypto';
import { existsSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/** So long the operator may take to open his key ring at the very first start. Then a file is used in its place, and stays in use. */
const ANSWERS_WITHIN_MS = 15_000;
const IN_KEY_RING = 'in the key ring of the system';

/**
 * What this account's secrets are sealed with: from the system's key ring, or from a file of its own where there is none. Where it was kept
 * first it stays, or earlier secrets could not be read. Null while that place cannot be reached.
 */
export async function accountKey(folder: string): Promise<Uint8Array | null> {
  const file = join(folder, 'secrets.key');
  try {
    const kept = existsSync(file) ? readFileSync(file, 'utf8') : '';
    if (kept === IN_KEY_RING) return await askKeyRing();
    if (/^[0-9a-f]{64}$/.test(kept)) return Buffer.from(kept, 'hex');

    const key = await newInKeyRing();
    const own = key ?? randomBytes(32);
    // Written aside and put in place, so that it is never half there.
    writeFileSync(`${file}.tmp`, key ? IN_KEY_RING : Buffer.from(own).toString('hex'), { mode: 0o600 });
    renameSync(`${file}.tmp`, file);
    return own;
  } catch {
    // Nothing can be kept on this disk: whoever gives a secret is told that it is not protected.
    return null;
  }
}

async function newInKeyRing(): Promise<Uint8Array | null> {
  const late = new Promise<null>((resolve) => setTimeout(resolve, ANSWERS_WITHIN_MS, null).unref());
  return Promise.race([askKeyRing(), late]).catch(() => null);
}

/** Loaded only here: on a system that it was not made for, the rest of the program starts without it. */
async function askKeyRing(): Promise<Uint8Array> {
  const { AsyncEntry } = await import('@napi-rs/keyring');
  // Without a key ring this would take to the kernel's, which forgets everything when the computer is switched off.
  const entry = new AsyncEntry('Orvella Desktop', 'library', { linux: { store: 'secret-service' } });
  const kept = await entry.getPassword();
  if (kept) return Buffer.from(kept, 'hex');
  const key = randomBytes(32);
  await entry.setPassword(key.toString('hex'));
  return key;
}
