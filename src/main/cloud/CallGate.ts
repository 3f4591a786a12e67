import type { Check, Team } from '../../shared/cloud/checks.ts';
import { ACTION_CHECKS, CALL_CHECKS } from './callChecks.ts';

/** `output` is a clicker whose keys reach the page of an output. All but the studio ask by short actions. */
export type Caller = 'studio' | 'output' | 'phone' | 'controlApp';

type Answer = (...args: unknown[]) => unknown;

export interface CallGateNeeds {
  team: Team;
  /** By the name of the call. Each is called only when its call may be done, and does not ask again. */
  answers: Readonly<Record<string, Answer>>;
  /** After a call was done, whoever asked for it. */
  onDone?(call: string): void;
}

/** Whoever wants something of the program asks here. */
export class CallGate {
  readonly #team: Team;
  readonly #onDone: CallGateNeeds['onDone'];
  readonly #answers: ReadonlyMap<unknown, Answer>;
  readonly #checks: ReadonlyMap<unknown, Check> = new Map(Object.entries(CALL_CHECKS));
  readonly #actionCalls: ReadonlySet<unknown> = new Set(Object.keys(ACTION_CHECKS));

  constructor({ team, answers, onDone }: CallGateNeeds) {
    this.#team = team;
    this.#onDone = onDone;
    this.#answers = new Map(Object.entries(answers));
  }

  /** Nothing has been done when the call is refused. Its name and arguments come from outside. */
  async ask(caller: Caller, call: unknown, ...args: unknown[]): Promise<unknown> {
    const answer = this.#answers.get(call);
    if (!answer || (caller !== 'studio' && !this.#actionCalls.has(call))) throw new Error(`Unknown request ${call}`);
    this.#checks.get(call)?.(this.#team, ...args);
    const done = await answer(...args);
    this.#onDone?.(String(call));
    return done;
  }
}
