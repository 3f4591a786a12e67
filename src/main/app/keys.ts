import type { KeyCalls } from '../../bridge/calls/keys.ts';
import type { Answers } from '../../bridge/calls.ts';
import type { KeysState } from '../../bridge/state/keys.ts';
import type { Slices } from '../../bridge/state.ts';
import { cleanServiceKey, SERVICE_KEYS, type ServiceKey } from '../../shared/app/serviceKeys.ts';
import type { KeysNeeds } from '../base/Keys.ts';
import { keyChecker } from '../base/keyChecker.ts';
import type { SecretsNeeds } from '../base/Secrets.ts';
import { biblesChanged } from './bibles.ts';
import { claudeKeyChanged } from './claude.ts';
import { applyFollow } from './follow.ts';
import { chooseLicensed } from './licensedBibles.ts';
import { deepgramKeyChanged } from './listening.ts';
import type { Parts } from './parts.ts';

export const secretsNeeds = ({ db, desktop }: Pick<Parts, 'db' | 'desktop'>): SecretsNeeds => ({
  db,
  protect: (text) => desktop.protect(text),
  reveal: (secret) => desktop.reveal(secret),
});

export const keysNeeds = ({ secrets, environment, log }: Parts, fileKeys: NodeJS.ProcessEnv): KeysNeeds => ({
  secrets,
  given: (variable) => environment[variable] ?? fileKeys[variable],
  check: keyChecker(environment),
  log,
});

export const keysState = ({ keys }: Parts): Slices<KeysState> => ({ keys: () => keys.status() });

export const keyAnswers = (parts: Parts): Answers<KeyCalls> => ({
  'keys.set': async (service, key) => {
    const id = cleanServiceKey(service);
    const done = await parts.keys.set(id, String(key));
    keyChanged(parts, id);
    return done;
  },
  'keys.remove': (service) => {
    const id = cleanServiceKey(service);
    parts.keys.remove(id);
    keyChanged(parts, id);
  },
});

/** The operator has opened his key ring: what he once saved can be read from now on. */
export function keysUnlocked(parts: Parts): void {
  parts.publish('keys');
  const status = parts.keys.status();
  for (const id of SERVICE_KEYS) if (status[id] === 'saved') TELL[id](parts);
  if (parts.follower.get().state === 'off') applyFollow(parts);
}

function keyChanged(parts: Parts, id: ServiceKey): void {
  parts.publish('keys');
  TELL[id](parts);
}

/** Whoever speaks with a service hears that its key is another one. */
const TELL: Record<ServiceKey, (parts: Parts) => void> = {
  anthropic: claudeKeyChanged,
  deepgram: deepgramKeyChanged,
  apiBible: licensedKeyChanged,
};

function licensedKeyChanged(parts: Parts): void {
  chooseLicensed(parts);
  parts.publish('apiBible');
  biblesChanged(parts);
}
