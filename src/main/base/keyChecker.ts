import type { ServiceKey } from '../../shared/app/serviceKeys.ts';
import { ANTHROPIC_VERSION, anthropic, apiBible, deepgram } from './serviceAddresses.ts';

const ANSWERS_WITHIN_MS = 10_000;

export type KeyCheck = 'ok' | 'refused' | 'unreachable';
export type CheckKey = (id: ServiceKey, key: string) => Promise<KeyCheck>;

/** Something small that each service answers only to those whom it knows. */
const QUESTIONS: Record<ServiceKey, (key: string, environment: NodeJS.ProcessEnv) => { address: string; headers: Record<string, string> }> =
  {
    deepgram: (key, environment) => ({
      address: `${webHost(deepgram(environment))}/v1/projects`,
      headers: { Authorization: `Token ${key}` },
    }),
    anthropic: (key, environment) => ({
      address: `${anthropic(environment)}/v1/models?limit=1`,
      headers: { 'x-api-key': key, 'anthropic-version': ANTHROPIC_VERSION },
    }),
    apiBible: (key, environment) => ({
      address: `${apiBible(environment)}/bibles?language=eng`,
      headers: { 'api-key': key },
    }),
  };

/** Tries a key with its service. */
export function keyChecker(environment: NodeJS.ProcessEnv, request = fetch): CheckKey {
  return async (id, key) => {
    try {
      const { address, headers } = QUESTIONS[id](key, environment);
      // The key is shown to nobody to whom the service might send us on.
      const answer = await request(address, { headers, redirect: 'manual', signal: AbortSignal.timeout(ANSWERS_WITHIN_MS) });
      await answer.body?.cancel();
      if (answer.ok) return 'ok';
      return answer.status === 401 || answer.status === 403 ? 'refused' : 'unreachable';
    } catch {
      // No network, no answer in time, or an address that is none.
      return 'unreachable';
    }
  };
}

/** The stream's address leads to a socket; questions go to the same host by the web. */
function webHost(stream: string): string {
  const { protocol, host } = new URL(stream);
  return `${protocol.replace('ws', 'http')}//${host}`;
}
