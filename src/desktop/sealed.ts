/*
 * Encrypts a text into one array of bytes and opens it again with the same key.
 */
import { createCipheriv, createDecipheriv, randomBytes } from 'node:crypto';

const CIPHER = 'aes-256-gcm';
const START = 12;
const MARK = 16;

export function seal(key: Uint8Array, text: string): Uint8Array {
  const start = randomBytes(START);
  const cipher = createCipheriv(CIPHER, key, start);
  const sealed = Buffer.concat([cipher.update(text, 'utf8'), cipher.final()]);
  // The order is start, mark, text: unseal cuts at 12 and 28 bytes.
  return Buffer.concat([start, cipher.getAuthTag(), sealed]);
}

/** Null when it was sealed with another key, or changed since. */
export function unseal(key: Uint8Array, secret: Uint8Array): string | null {
  try {
    const opened = createDecipheriv(CIPHER, key, secret.subarray(0, START), { authTagLength: MARK });
    opened.setAuthTag(secret.subarray(START, START + MARK));
    // final() throws when the mark does not fit, so changed text never gets out.
    return Buffer.concat([opened.update(secret.subarray(START + MARK)), opened.final()]).toString('utf8');
  } catch {
    return null;
  }
}
