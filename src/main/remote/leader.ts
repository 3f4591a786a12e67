import { hostname } from 'node:os';
import { failure, mainT } from '../../i18n/said.ts';
import { cleanLine, partOf } from '../../shared/library/cleaning.ts';
import { API_PREFIX } from '../../shared/remote/remoteMessages.ts';
import { requestFailure } from '../base/reasonOf.ts';

const DEFAULT_PORT = 7380;
const ANSWER_WITHIN_MS = 5000;

/** Another computer that this one follows, and what opens it. */
export interface Leader {
  /** `host:port` */
  address: string;
  token: string;
}

export const leaderUrl = (address: string, path: string): string => `http://${address}${API_PREFIX}${path}`;

/** What the operator typed as its address, or copied from a browser. */
export function normaliseLeader(input: string): string {
  const address = input
    .trim()
    .replace(/^[a-z]+:\/\//i, '')
    .replace(/\/.*$/s, '');
  if (!/^[a-z\d.-]+(:\d{1,5})?$/i.test(address)) throw failure('errors.followAddress', { example: '192.168.1.20' });
  return address.includes(':') ? address : `${address}:${DEFAULT_PORT}`;
}

/** Gives the token that this computer shows from now on. */
export async function pair(address: string, pin: string): Promise<string> {
  const answer = await fetch(leaderUrl(address, '/pair'), {
    method: 'POST',
    // The leader words its refusals for this computer's operator.
    headers: { 'Content-Type': 'application/json', 'Accept-Language': mainT().locale },
    body: JSON.stringify({ pin, name: `Follower ${hostname()}`, client: 'follower' }),
    redirect: 'error',
    signal: AbortSignal.timeout(ANSWER_WITHIN_MS),
  }).catch((error) => {
    throw failure('errors.followUnreachable', { leader: address, reason: requestFailure(error) });
  });
  const { token, error } = partOf(await answer.json().catch(() => null));
  if (answer.ok && typeof token === 'string' && token) return token;
  const said = cleanLine(error, 300);
  if (said) throw new Error(said);
  throw failure('errors.followAnswered', { status: String(answer.status) });
}

/** Takes this computer off the leader's list. */
export async function unpair({ address, token }: Leader): Promise<void> {
  const headers = { Authorization: `Bearer ${token}` };
  await fetch(leaderUrl(address, '/unpair'), { method: 'POST', headers, redirect: 'error', signal: AbortSignal.timeout(ANSWER_WITHIN_MS) });
}

/** A media file of the leader, or the part of it that the Range header asks for. */
export function mediaOf({ address, token }: Leader, mediaUrl: string, range: string | null): Promise<Response> {
  const headers = { Authorization: `Bearer ${token}`, ...(range !== null && { Range: range }) };
  return fetch(leaderUrl(address, `/media?url=${encodeURIComponent(mediaUrl)}`), { headers, redirect: 'error' }).catch(
    () => new Response('The leader is not reachable', { status: 502 }),
  );
}
