import { appTranslator } from './appTranslator.ts';
import type { Key, Values } from './keys.ts';
import type { Translator } from './translator.ts';

let speaking = (): Translator => appTranslator('en');

/** Sets the language of this process, worker or page; asked for at every text, so that a change holds at once. */
export function initMainI18n(translator: () => Translator): void {
  speaking = translator;
}

/** The translator of the language that this process speaks now. */
export const mainT = (): Translator => speaking();

/**
 * A failure that a person can read. Its message speaks the language of this process; for a reader with another language
 * (a phone, say) `sayError` words it again.
 */
export class SaidError extends Error {
  readonly say: (t: Translator) => string;

  constructor(say: (t: Translator) => string) {
    super(say(mainT()));
    this.say = say;
  }
}

/** To be thrown: `throw failure('errors.keepRange', { min: 1, max: 365 })`. */
export function failure<K extends Key>(key: K, ...values: Values<K>): SaidError {
  return new SaidError((t) => t(key, ...values));
}

/** A label that is worded whenever it is read, in the language of that moment. */
export function later<K extends Key>(key: K, ...values: Values<K>): () => string {
  return () => mainT()(key, ...values);
}

/** The text of anything that was thrown, for the reader whose translator is `t`. */
export function sayError(error: unknown, t: Translator): string {
  if (error instanceof SaidError) return error.say(t);
  return error instanceof Error ? error.message : String(error);
}
