import { createHash, randomBytes, randomInt, timingSafeEqual } from 'node:crypto';
import type { IncomingMessage } from 'node:http';

const TOKEN_START = 'ovl_';

export const newPin = (): string => String(randomInt(1_000_000)).padStart(6, '0');

/** Takes the same time however much of it is right. Without a PIN nothing is. */
export const pinMatches = (given: string, pin: string): boolean => pin !== '' && timingSafeEqual(digest(given), digest(pin));

/** What a paired device shows each time. Only the device keeps it. */
export const newToken = (): string => `${TOKEN_START}${randomBytes(24).toString('base64url')}`;

export const isToken = (text: string | null): text is string => text?.startsWith(TOKEN_START) ?? false;

/** As a token is stored. */
export const hash = (token: string): string => digest(token).toString('hex');

export function tokenFrom({ headers }: Pick<IncomingMessage, 'headers'>, query: URLSearchParams): string | null {
  const [, token] = /^Bearer (.*)$/.exec(headers.authorization ?? '') ?? [];
  return token?.trim() || query.get('token');
}

const digest = (text: string): Buffer => createHash('sha256').update(text).digest();
