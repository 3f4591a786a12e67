import { API_PREFIX } from '../../shared/remote/remoteMessages.ts';
import { remoteT } from '../texts/remoteT.ts';

const TOKEN_CHECK_MS = 5000;

/** For every request: the computer words its answers in this phone's language. */
export const languageHeader = () => ({ 'Accept-Language': remoteT().locale });

const headers = (token: string) => ({ ...languageHeader(), Authorization: `Bearer ${token}` });

/** Whether the computer still knows this phone. */
export async function checkToken(token: string): Promise<'valid' | 'revoked' | 'unreachable'> {
  const limit = new AbortController();
  const timer = setTimeout(() => limit.abort(), TOKEN_CHECK_MS);
  try {
    const { ok, status } = await fetch(`${API_PREFIX}/state`, { headers: headers(token), cache: 'no-store', signal: limit.signal });
    if (status === 401 || status === 403) return 'revoked';
    return ok ? 'valid' : 'unreachable';
  } catch {
    return 'unreachable';
  } finally {
    clearTimeout(timer);
  }
}

/** Nobody waits for the answer: this phone has forgotten its pairing either way. */
export function unpairRequest(token: string): void {
  fetch(`${API_PREFIX}/unpair`, { method: 'POST', headers: headers(token), keepalive: true }).catch(() => {});
}
