import { partOf } from '../../shared/library/cleaning.ts';
import { API_PREFIX } from '../../shared/remote/remoteMessages.ts';
import { deviceWord, t } from './texts.ts';

const STORED_AS = 'orv-cast-token';

/** Where the browser stores nothing, the pairing holds until the page is closed. */
let token: string | null = null;
try {
  token = localStorage.getItem(STORED_AS);
} catch {
  // Refused.
}

/** Null until this device is paired. */
export const pairedToken = (): string | null => token;

export function keepToken(given: string | null): void {
  token = given;
  try {
    if (given === null) localStorage.removeItem(STORED_AS);
    else localStorage.setItem(STORED_AS, given);
  } catch {
    // Refused, or full.
  }
}

/** Fails with words for the reader. */
export async function pair(pin: string): Promise<void> {
  const body = { pin: pin.trim(), name: t('castPage.pairedName', { device: deviceWord() }), client: 'cast' };
  const response = await fetch(`${API_PREFIX}/pair`, {
    method: 'POST',
    headers: { 'Accept-Language': t.locale, 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  }).catch(() => {
    throw new Error(t('castPage.unreachable'));
  });
  const answer = partOf(await response.json().catch(() => null));
  if (!response.ok || typeof answer.token !== 'string') {
    throw new Error(typeof answer.error === 'string' ? answer.error : t('castPage.pairingFailed'));
  }
  keepToken(answer.token);
}
