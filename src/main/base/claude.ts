import type { PlainKey } from '../../i18n/keys.ts';
import { SaidError } from '../../i18n/said.ts';

export interface ClaudeRequest {
  /** Names the request in the log. */
  label: string;
  /** Of the answer. */
  maxTokens: number;
  /** For all attempts together. */
  timeoutMs: number;
  /** Further attempts when the service cannot be reached or has a problem; none if nothing is said. */
  maxRetries?: number;
  /** Ends the request when nobody needs its answer any more. */
  signal?: AbortSignal;
  /** Nothing is logged of an answer, because there are so many. */
  quiet?: true;
}

/** The language model, as those see it who have a question for it. */
export interface Claude {
  /** False while nothing would come of a question: nobody waits then. */
  available(): boolean;
  /**
   * `system` says what to do with `user`. The answer is read from JSON and is what `validate` makes of it, which gives null for one that
   * cannot be used. Fails with a `ClaudeError`.
   */
  json<Answer>(system: string, user: string, validate: (answer: unknown) => Answer | null, request: ClaudeRequest): Promise<Answer>;
}

const SENTENCES = {
  /** Nobody can be asked: there is no key, and no church is signed in. */
  unavailable: 'aiMain.claudeUnavailable',
  offline: 'aiMain.claudeOffline',
  timeout: 'aiMain.claudeTimeout',
  /** The key or the sign-in is not accepted. */
  auth: 'aiMain.claudeAuth',
  'rate-limit': 'aiMain.claudeRateLimit',
  server: 'aiMain.claudeServer',
  request: 'aiMain.claudeRequest',
  'bad-output': 'aiMain.claudeBadOutput',
  /** It declined to answer. */
  refused: 'aiMain.claudeRefused',
  /** Whoever asked has ended the request. */
  aborted: 'aiMain.claudeAborted',
} as const satisfies Record<string, PlainKey>;

export type ClaudeFailure = keyof typeof SENTENCES;

/** There is no answer. Its words say why, and that the program's own rules do the work. */
export class ClaudeError extends SaidError {
  readonly kind: ClaudeFailure;

  constructor(kind: ClaudeFailure, sentence: PlainKey = SENTENCES[kind]) {
    super((t) => t(sentence));
    this.kind = kind;
  }
}
