import type { PlainKey } from '../../../i18n/keys.ts';
import { type Claude, ClaudeError, type ClaudeFailure, type ClaudeRequest } from '../../base/claude.ts';
import type { Clock } from '../../base/clock.ts';
import type { Log } from '../../base/log.ts';
import { within } from '../../base/within.ts';
import type { HostedAi } from '../HostedAi.ts';
import { extractJson } from './extractJson.ts';
import { type MessageReply, sendMessage } from './sendMessage.ts';

/** One of a fixed date, which answers next Sunday as it does today. */
const CLAUDE_MODEL = 'claude-haiku-4-5-20251001';

/** Nobody is asked for so long after a failure that would only come again. */
const COOL_DOWN_MS: { readonly [F in ClaudeFailure]?: number } = { offline: 15_000, 'rate-limit': 20_000, server: 5000 };
const RETRY_AFTER_MS = 1000;

const ONE_VALUE = 'Answer with one JSON value and nothing else: no prose around it, no code fences.';

export interface ClaudeClientNeeds {
  clock: Clock;
  log: Pick<Log, 'info' | 'warn'>;
  /** Where a church with a key of its own asks, without a slash at its end. */
  address: string;
  /** That key, at the start. */
  key: string | null;
  /** Asked in its place by a church that has none and is signed in. */
  hosted: Pick<HostedAi, 'claudeBaseURL' | 'token'>;
}

/** How a request gets to the language model. */
interface Road {
  address: string;
  credentials: Record<string, string>;
  /** For the operator, when he is not let in there. */
  refusal: PlainKey;
  /** Nobody goes there again with the same credentials. */
  close(): void;
}

/** Asks the language model, and says at once that it cannot be asked while that is so: then nothing live waits for it. */
export class ClaudeClient implements Claude {
  readonly #needs: ClaudeClientNeeds;
  #own: { key: string; refused: boolean } | null = null;
  #refusedToken: string | null = null;
  #coolDown: { kind: ClaudeFailure; until: number } | null = null;
  /** The failure that was logged last: the same one is not told again before something else has happened. */
  #loggedKind: ClaudeFailure | null = null;
  readonly #usage = { requests: 0, failures: 0, inputTokens: 0, outputTokens: 0 };

  constructor(needs: ClaudeClientNeeds) {
    this.#needs = needs;
    this.setKey(needs.key);
  }

  /** After the operator has changed it, also to the same one: the account may have got credit. */
  setKey(key: string | null): void {
    this.#own = key === null ? null : { key, refused: false };
    this.#coolDown = null;
    this.#loggedKind = null;
  }

  /** Somebody can be asked, whether or not he answers now. */
  get configured(): boolean {
    return this.#own !== null || this.#needs.hosted.token() !== null;
  }

  /** Since the program started. */
  get usage(): Readonly<{ requests: number; failures: number; inputTokens: number; outputTokens: number }> {
    return this.#usage;
  }

  available(): boolean {
    return this.#road() !== null && this.#cooling() === null;
  }

  async json<Answer>(system: string, user: string, validate: (answer: unknown) => Answer | null, request: ClaudeRequest): Promise<Answer> {
    const { clock, log } = this.#needs;
    const { label, maxTokens, quiet } = request;
    const road = this.#road();
    if (!road) throw this.#noRoad();
    const cooling = this.#cooling();
    if (cooling) throw new ClaudeError(cooling);

    const startedAt = clock.now();
    this.#usage.requests++;
    const body = {
      model: CLAUDE_MODEL,
      max_tokens: maxTokens,
      temperature: 0,
      system: `${system}\n\n${ONE_VALUE}`,
      messages: [{ role: 'user', content: user }],
    };
    const reply = await this.#send(road, body, request).catch((error) => {
      if (error.kind === 'auth') road.close();
      throw this.#failed(label, error.kind === 'auth' ? new ClaudeError('auth', road.refusal) : error);
    });
    const { text, stopReason, inputTokens, outputTokens } = reply;
    this.#usage.inputTokens += inputTokens;
    this.#usage.outputTokens += outputTokens;

    if (stopReason === 'refusal') throw this.#failed(label, new ClaudeError('refused'));
    const value = extractJson(text);
    const answer = value === undefined ? null : validate(value);
    if (answer === null) {
      throw this.#failed(label, new ClaudeError('bad-output'), stopReason === 'max_tokens' ? ': reply cut off at max_tokens' : '');
    }
    this.#loggedKind = null;
    if (!quiet) log.info(`Claude ${label}: ${clock.now() - startedAt} ms, ${inputTokens} in / ${outputTokens} out tokens`);
    return answer;
  }

  /** The church's own key goes first: as long as there is one, also a refused one, the platform is not asked. */
  #road(): Road | null {
    const { address, hosted } = this.#needs;
    const own = this.#own;
    if (own) {
      const close = () => {
        own.refused = true;
      };
      return own.refused ? null : { address, credentials: { 'x-api-key': own.key }, refusal: 'aiMain.claudeAuth', close };
    }
    const token = hosted.token();
    if (token === null || token === this.#refusedToken) return null;
    const close = () => {
      this.#refusedToken = token;
    };
    const credentials = { authorization: `Bearer ${token}` };
    return { address: hosted.claudeBaseURL, credentials, refusal: 'aiMain.hostedSignedOut', close };
  }

  #noRoad(): ClaudeError {
    if (this.#own) return new ClaudeError('auth');
    return this.configured ? new ClaudeError('auth', 'aiMain.hostedSignedOut') : new ClaudeError('unavailable');
  }

  #cooling(): ClaudeFailure | null {
    return this.#coolDown && this.#needs.clock.now() < this.#coolDown.until ? this.#coolDown.kind : null;
  }

  /** Fails with a `ClaudeError`, whatever happens. */
  #send({ address, credentials }: Road, body: object, { timeoutMs, maxRetries = 0, signal }: ClaudeRequest): Promise<MessageReply> {
    const { clock } = this.#needs;
    return within(timeoutMs, clock, async (limit) => {
      const ended = signal ? AbortSignal.any([limit, signal]) : limit;
      for (let left = maxRetries; ; left--) {
        try {
          return await sendMessage({ address, credentials, body, signal: ended });
        } catch (error) {
          // A connection that is given up looks like one that could not be made.
          if (signal?.aborted) throw new ClaudeError('aborted');
          if (limit.aborted) throw new ClaudeError('timeout');
          const failed = error instanceof ClaudeError ? error : new ClaudeError('server');
          if (left === 0 || (failed.kind !== 'offline' && failed.kind !== 'server')) throw failed;
        }
        await new Promise<void>((resolve) => {
          clock.after(RETRY_AFTER_MS, resolve);
          ended.addEventListener('abort', () => resolve());
        });
      }
    });
  }

  #failed(label: string, error: ClaudeError, detail = ''): ClaudeError {
    const { clock, log } = this.#needs;
    const { kind, message } = error;
    this.#usage.failures++;
    const coolDownMs = COOL_DOWN_MS[kind];
    if (coolDownMs !== undefined) this.#coolDown = { kind, until: clock.now() + coolDownMs };
    if (kind !== 'aborted' && kind !== this.#loggedKind) {
      log.warn(`Claude ${label} failed (${kind}${detail}). ${message}`);
      this.#loggedKind = kind;
    }
    return error;
  }
}
