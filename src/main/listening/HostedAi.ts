import { failure, SaidError } from '../../i18n/said.ts';
import type { Raw } from '../../shared/library/cleaning.ts';
import type { Clock } from '../base/clock.ts';
import { jsonRecord } from '../base/jsonRecord.ts';
import { requestFailure } from '../base/reasonOf.ts';
import { within } from '../base/within.ts';

const ANSWERS_WITHIN_MS = 15_000;

/** `off`: the platform has no such service. */
export type HostedFailure = 'off' | 'signed-out' | 'offline' | 'server';

/** The platform did not do what it was asked for. */
export class HostedError extends SaidError {
  readonly kind: HostedFailure;

  constructor(kind: HostedFailure, { say }: SaidError) {
    super(say);
    this.kind = kind;
  }

  /** To try again soon will not help: the sign-in or the platform has to change first. */
  get final(): boolean {
    return this.kind === 'off' || this.kind === 'signed-out';
  }
}

/** Lets one connection to cloud speech in. */
export interface ListenGrant {
  token: string;
  /** To be kept alive by `beat`. */
  sessionId: string;
}

export interface HostedAiNeeds {
  clock: Clock;
  /** Of the platform, with a slash at its end. */
  address: string;
  /** How it knows the church; null while nobody is signed in. Asked at each request. */
  token(): string | null;
}

/** The AI services that a church has through the platform, without keys of its own. */
export class HostedAi {
  readonly #needs: HostedAiNeeds;

  constructor(needs: HostedAiNeeds) {
    this.#needs = needs;
  }

  /** There the language model is asked with `token`. */
  get claudeBaseURL(): string {
    return `${this.#needs.address}ai/claude`;
  }

  token(): string | null {
    return this.#needs.token();
  }

  /** The language model and listening are there for whoever is signed in. */
  offers(): boolean {
    return this.token() !== null;
  }

  /** Opens a session of cloud speech. */
  async start(): Promise<ListenGrant> {
    const { token, sessionId } = await this.#call('ai/listen/start', {});
    if (typeof token !== 'string' || typeof sessionId !== 'string') throw serverFailure('no token');
    return { token, sessionId };
  }

  /** Once a minute while the session lasts, and at its end. */
  async beat(sessionId: string, isLast?: 'final'): Promise<void> {
    await this.#call('ai/listen/heartbeat', { sessionId, ...(isLast && { final: true }) });
  }

  async #call(path: string, body: object): Promise<Raw> {
    const { clock, address } = this.#needs;
    const token = this.token();
    if (token === null) throw new HostedError('signed-out', failure('aiMain.hostedSignedOut'));
    const { ok, status, text } = await within(ANSWERS_WITHIN_MS, clock, async (signal) => {
      const response = await fetch(address + path, {
        method: 'POST',
        headers: { accept: 'application/json', 'content-type': 'application/json', authorization: `Bearer ${token}` },
        body: JSON.stringify(body),
        // The sign-in is shown to nobody to whom the platform might send us on.
        redirect: 'error',
        signal,
      });
      return { ok: response.ok, status: response.status, text: await response.text() };
    }).catch((error) => {
      throw new HostedError('offline', failure('aiMain.hostedOffline', { reason: requestFailure(error) }));
    });
    const reply = jsonRecord(text);
    if (ok && reply && reply.ok !== false) return reply;
    if (reply?.code === 'ai_unconfigured') throw new HostedError('off', failure('aiMain.hostedOff'));
    if (status === 401) throw new HostedError('signed-out', failure('aiMain.hostedSignedOut'));
    throw serverFailure(String(status));
  }
}

const serverFailure = (status: string) => new HostedError('server', failure('aiMain.hostedServer', { status }));
