import { remoteT, type Say } from './remoteT.ts';

/** A failure that the phone itself words. Whoever shows it later asks `say` for it, in the language of that moment. */
export class RemoteError extends Error {
  readonly say: Say;

  constructor(say: Say) {
    super(say(remoteT()));
    this.say = say;
  }
}

/** What to tell the user of anything that was thrown. The computer's own texts come worded for this phone. */
export function errorSay(error: unknown, fallback: Say): Say {
  if (error instanceof RemoteError) return error.say;
  const { message } = error instanceof Error ? error : { message: '' };
  return message ? () => message : fallback;
}
