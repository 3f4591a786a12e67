import { SaidError } from '../../i18n/said.ts';

interface ClaudeRequest {
  /** Names the request in the log. */
  label: string;
  /** Of the answer. */
  maxTokens: number;
  timeoutMs: number;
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

/** There is no answer. Its words say why, and that the program's own rules do the work. */
export class ClaudeError extends SaidError {}
