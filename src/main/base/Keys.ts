import { failure } from '../../i18n/said.ts';
import { type KeyStatus, SERVICE_KEYS, type ServiceKey } from '../../shared/app/serviceKeys.ts';
import type { CheckKey } from './keyChecker.ts';
import type { Secrets } from './Secrets.ts';

/** Where the environment and its file hold each key. */
const KEY_VARS: Record<ServiceKey, string> = {
  deepgram: 'DEEPGRAM_API_KEY',
  anthropic: 'ANTHROPIC_API_KEY',
  apiBible: 'API_BIBLE_KEY',
};

/** What can stand in a header: a copied key may bring invisible characters along. */
const KEY = /^[!-~]{8,}$/;

export interface KeysNeeds {
  secrets: Secrets;
  /** What the environment or its file sets a variable to; asked at the start. */
  given(variable: string): string | undefined;
  /** Before a pasted key is kept. */
  check: CheckKey;
  log: { info(line: string): void };
}

/** The keys of outside services: those that the operator pasted, and those of the environment, which win. */
export class Keys {
  readonly #needs: KeysNeeds;
  readonly #given = new Map<ServiceKey, string>();

  constructor(needs: KeysNeeds) {
    this.#needs = needs;
    for (const id of SERVICE_KEYS) {
      const given = needs.given(KEY_VARS[id])?.trim();
      if (given) this.#given.set(id, given);
    }
  }

  /**
   * For the part that speaks with the service, each time it does: the operator may change it, or open his key ring only later. Null when
   * there is none.
   */
  get(id: ServiceKey): string | null {
    return this.#given.get(id) ?? this.#needs.secrets.get(`key.${id}`);
  }

  status(): Record<ServiceKey, KeyStatus> {
    const statusOf = (id: ServiceKey) => (this.#given.has(id) ? 'env' : this.get(id) === null ? 'none' : 'saved');
    return { deepgram: statusOf('deepgram'), anthropic: statusOf('anthropic'), apiBible: statusOf('apiBible') };
  }

  /** A key that cannot be checked now is kept all the same: a church may be without internet at that moment. */
  async set(id: ServiceKey, pasted: string): Promise<{ checked: boolean }> {
    const { secrets, check, log } = this.#needs;
    this.#refuseForeign(id);
    const key = pasted.trim();
    if (!KEY.test(key)) throw failure('aiMain.notAKey');
    const found = await check(id, key);
    if (found === 'refused') throw failure('aiMain.keyRefused');

    secrets.set(`key.${id}`, key);
    const checked = found === 'ok';
    log.info(`The ${id} key was saved${checked ? ' and accepted by the service' : ', unchecked (the service could not be reached)'}`);
    return { checked };
  }

  remove(id: ServiceKey): void {
    const { secrets, log } = this.#needs;
    this.#refuseForeign(id);
    secrets.remove(`key.${id}`);
    log.info(`The ${id} key was removed`);
  }

  #refuseForeign(id: ServiceKey): void {
    if (this.#given.has(id)) throw failure('aiMain.keyInEnvFile');
  }
}
