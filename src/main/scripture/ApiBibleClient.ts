import type { PlainKey } from '../../i18n/keys.ts';
import { failure, SaidError } from '../../i18n/said.ts';
import type { Clock } from '../base/clock.ts';
import { jsonRecord } from '../base/jsonRecord.ts';
import { within } from '../base/within.ts';

/** The church's own key, or how the platform knows the church: asked at each request, null while nobody is signed in. */
export type ApiBibleAccess = { key: string } | { token(): string | null };

export interface ApiBibleClientNeeds {
  access: ApiBibleAccess;
  /** Without a slash at its end. */
  address: string;
  clock: Clock;
}

export interface Question {
  path: string;
  query?: Record<string, string>;
  /** As the operator is told of it: "John 3:16". */
  what: string;
  withinMs: number;
}

/** The service gave nothing that can be used. What was kept of it can be shown all the same. */
export class RequestFailure extends SaidError {
  /** It could not be reached at all. */
  readonly offline: boolean;

  constructor({ say }: SaidError, { offline = false } = {}) {
    super(say);
    this.offline = offline;
  }
}

/** What the platform says in the service's place. */
const HOSTED_REFUSALS: ReadonlyMap<unknown, PlainKey> = new Map<unknown, PlainKey>([
  ['bible_unconfigured', 'bibleMain.hostedUnconfigured'],
  ['bible_busy', 'bibleMain.hostedBusy'],
  ['bible_upstream', 'bibleMain.unreachable'],
]);

/** Asks the service for licensed Bibles, directly or through the platform. Whatever goes wrong is a `RequestFailure`. */
export class ApiBibleClient {
  readonly #needs: ApiBibleClientNeeds;

  constructor(needs: ApiBibleClientNeeds) {
    this.#needs = needs;
  }

  async get({ path, query = {}, what, withinMs }: Question): Promise<unknown> {
    const { access, address, clock } = this.#needs;
    const isHosted = 'token' in access;
    const headers = { accept: 'application/json', ...credentials(access) };
    const url = `${address}${path}?${new URLSearchParams(query)}`;
    const { ok, status, body } = await within(withinMs, clock, async (signal) => {
      // The key is shown to nobody to whom the service might send us on.
      const response = await fetch(url, { headers, redirect: 'manual', signal });
      return { ok: response.ok, status: response.status, body: await response.text() };
    }).catch(() => {
      throw new RequestFailure(failure(isHosted ? 'bibleMain.hostedUnreachable' : 'bibleMain.unreachable'), { offline: true });
    });
    if (!ok) throw new RequestFailure((isHosted && hostedRefusal(status, body)) || refusal(status, what));
    try {
      return JSON.parse(body);
    } catch {
      throw new RequestFailure(failure('bibleMain.unreadable', { what }));
    }
  }
}

function credentials(access: ApiBibleAccess): Record<string, string> {
  if ('key' in access) return { 'api-key': access.key };
  const token = access.token();
  if (token === null) throw new RequestFailure(failure('bibleMain.hostedSignedOut'));
  return { authorization: `Bearer ${token}` };
}

/** Null when the platform only passes on what the service said. */
function hostedRefusal(status: number, body: string): SaidError | null {
  if (status === 401) return failure('bibleMain.hostedSignedOut');
  const key = HOSTED_REFUSALS.get(jsonRecord(body)?.code);
  return key ? failure(key) : null;
}

function refusal(status: number, what: string): SaidError {
  if (status === 401 || status === 403) return failure('bibleMain.keyRefused', { status: String(status) });
  if (status === 404) return failure('bibleMain.notFound', { what });
  if (status === 429) return failure('bibleMain.usedUp');
  return failure('bibleMain.couldNotAnswer', { what, status: String(status) });
}
