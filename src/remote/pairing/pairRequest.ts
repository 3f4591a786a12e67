/*
 * Trades a PIN and a device name for a token, and turns each kind of failure into an error that
 * the form can show.
 */
import { partOf } from '../../shared/library/cleaning.ts';
import { API_PREFIX } from '../../shared/remote/remoteMessages.ts';
import { languageHeader } from '../link/calls.ts';
import { RemoteError } from '../texts/RemoteError.ts';

/** Gives the token that this phone shows from then on. */
export async function pairRequest(pin: string, name: string): Promise<string> {
  const response = await fetch(`${API_PREFIX}/pair`, {
    method: 'POST',
    headers: { ...languageHeader(), 'Content-Type': 'application/json' },
    body: JSON.stringify({ pin: pin.trim(), name: name.trim(), client: 'remote' }),
  }).catch(() => {
    throw new RemoteError((t) => t('pairing.unreachable', { host: location.host }));
  });

  const { status, ok } = response;
  // A body that is not JSON counts as null instead of throwing, so the status can still choose the
  // error.
  const { token, error } = partOf(await response.json().catch(() => null));
  if (ok) {
    if (typeof token === 'string' && token) return token;
    throw new RemoteError((t) => t('pairing.noToken'));
  }
  if (status === 429) throw new RemoteError((t) => t('pairing.tooMany'));
  if (status === 401 || status === 403) throw new RemoteError((t) => t('pairing.wrongPin'));
  // The computer's own wording, used for statuses without a text above; languageHeader has asked
  // for it in this phone's language.
  if (typeof error === 'string' && error.trim()) throw new Error(error);
  throw new RemoteError((t) => t('pairing.failedStatus', { status: String(status) }));
}
