import { failure } from '../../i18n/said.ts';
import { type KeyStatus, SERVICE_KEYS, type ServiceKey } from '../../shared/app/serviceKeys.ts';
import type { CheckKey } from './keyChecker.ts';
import type { Secrets } from './Secrets.ts';

/** Where each service reads its key. */
export const KEY_VARS: Record<ServiceKey, string> = {
  deepgram: 'DEEPGRAM_API_KEY',
  anthropic: 'ANTHROPIC_API_KEY',
  apiBible: 'API_BIBLE_KEY',
};

/** What can stand in a header: a copied key may bring invisible characters along. */
const KEY = /^[!-~]{8,}$/;

export interface KeysNeeds {
  secrets: Secrets;
  /** Saved keys are added to it for the services. */
  environment: NodeJS.ProcessEnv;
  /** Before a pasted key is kept. */
  check: CheckKey;
  log: { info(line: string): void };
}

/** The keys of outside services: those that the operator pasted, and those of the environment, which win. */
export class Keys {
  readonly #needs: KeysNeeds;
  readonly #fromEnvironment: ReadonlySet<ServiceKey>;

  constructor(needs: KeysNeeds) {
    this.#needs = needs;
    this.#fromEnvironment = new Set(SERVICE_KEYS.filter((id) => this.#isSet(id)));
    for (const id of SERVICE_KEYS) {
      const saved = this.#fromEnvironment.has(id) ? null : needs.secrets.get(`key.${id}`);
      if (saved !== null) needs.environment[KEY_VARS[id]] = saved;
    }
  }

  status(): Record<ServiceKey, KeyStatus> {
    const statusOf = (id: ServiceKey) => {
      if (this.#fromEnvironment.has(id)) return 'env';
      return this.#isSet(id) ? 'saved' : 'none';
    };
    return { deepgram: statusOf('deepgram'), anthropic: statusOf('anthropic'), apiBible: statusOf('apiBible') };
  }

  /** A key that cannot be checked now is kept all the same: a church may be without internet at that moment. */
  async set(id: ServiceKey, pasted: string): Promise<{ checked: boolean }> {
    const { secrets, environment, check, log } = this.#needs;
    this.#refuseForeign(id);
    const key = pasted.trim();
    if (!KEY.test(key)) throw failure('aiMain.notAKey');
    const found = await check(id, key);
    if (found === 'refused') throw failure('aiMain.keyRefused');

    secrets.set(`key.${id}`, key);
    environment[KEY_VARS[id]] = key;
    const checked = found === 'ok';
    log.info(`The ${id} key was saved${checked ? ' and accepted by the service' : ', unchecked (the service could not be reached)'}`);
    return { checked };
  }

  remove(id: ServiceKey): void {
    const { secrets, environment, log } = this.#needs;
    this.#refuseForeign(id);
    secrets.remove(`key.${id}`);
    delete environment[KEY_VARS[id]];
    log.info(`The ${id} key was removed`);
  }

  #isSet(id: ServiceKey): boolean {
    return Boolean(this.#needs.environment[KEY_VARS[id]]?.trim());
  }

  #refuseForeign(id: ServiceKey): void {
    if (this.#fromEnvironment.has(id)) throw failure('aiMain.keyInEnvFile');
  }
}
