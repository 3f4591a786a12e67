const STORAGE_PREFIX = 'orvella.remote.';

/** What a phone keeps: its pairing and its own choices. */
export type StoredKey = 'token' | 'name' | 'view' | 'captionLanguage' | 'captionSize' | 'language';

/** Null where the browser stores nothing. */
export function readStored(key: StoredKey): string | null {
  try {
    return localStorage.getItem(STORAGE_PREFIX + key);
  } catch {
    return null;
  }
}

/** Null removes it. Where the browser stores nothing, a choice holds until the page is closed. */
export function writeStored(key: StoredKey, value: string | null): void {
  try {
    if (value === null) localStorage.removeItem(STORAGE_PREFIX + key);
    else localStorage.setItem(STORAGE_PREFIX + key, value);
  } catch {
    // Refused, or full.
  }
}
