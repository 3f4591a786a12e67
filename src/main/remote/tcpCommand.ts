/*
 * Turns one line of text into one line of answer. The first word, in any case, decides: STATE
 * reads the state, SUBSCRIBE starts the updates, and the others become an action with arguments
 * that is handed to `act` and awaited. Wrong input is thrown as an error that shows the usage, and
 * one catch turns that, or a failure of `act`, into an ERR answer.
 */
import { mainT, sayError } from '../../i18n/said.ts';
import type { Raw } from '../../shared/library/cleaning.ts';
import { isWhole } from '../../shared/library/isWhole.ts';
import type { ApiAction } from '../../shared/remote/actions.ts';

export interface TcpCommandNeeds {
  act(action: ApiAction, args?: Raw): Promise<void>;
  /** As JSON. */
  state(): string;
  /** From now on the line brings each new state. */
  subscribe(): void;
}

/** Those without arguments. */
const PLAIN: ReadonlyMap<string, ApiAction> = new Map([
  ['NEXT', 'next'],
  ['PREV', 'previous'],
  ['PREVIOUS', 'previous'],
  ['GOLIVE', 'go-live'],
  ['CLEAR', 'clear'],
  ['LOGO', 'logo'],
  ['BLACK', 'black'],
  ['CLEARMSG', 'clear-message'],
  ['RESETTIMER', 'reset-timer'],
  ['STOPAUDIO', 'stop-audio'],
]);

const COUNTDOWNS: ReadonlyMap<string, ApiAction> = new Map([
  ['PAUSE', 'countdown-pause'],
  ['RESUME', 'countdown-resume'],
  ['TOGGLE', 'countdown-toggle'],
  ['RESTART', 'countdown-restart'],
  ['ADD', 'countdown-add'],
  ['SUB', 'countdown-subtract'],
]);

/** Does what one line says and answers with one. Never fails. */
export async function tcpCommand(line: string, { act, state, subscribe }: TcpCommandNeeds): Promise<string> {
  // The arguments are split at white space, but a message is cut from the line itself, so `MESSAGE
  // Hello  there` keeps both its spaces.
  const [word = '', ...args] = line.split(/\s+/);
  const verb = word.toUpperCase();
  if (verb === 'STATE') return `STATE ${state()}`;
  try {
    if (verb === 'SUBSCRIBE') subscribe();
    else await act(...actionOf(verb, args, line.slice(word.length).trim(), word));
    return 'OK';
  } catch (error) {
    // One command gets one line back, so each run of line breaks in an error text becomes a space.
    return `ERR ${sayError(error, mainT()).replace(/[\r\n]+/g, ' ')}`;
  }
}

/**
 * `verb` is in capitals for the comparisons; `typed` keeps the sender's spelling for the error
 * text.
 */
function actionOf(verb: string, [first, second]: string[], text: string, typed: string): [action: ApiAction, args?: Raw] {
  const plain = PLAIN.get(verb);
  if (plain) return [plain];
  switch (verb) {
    case 'CLOCK': {
      const on = first?.toUpperCase();
      if (on !== 'ON' && on !== 'OFF') throw new Error('CLOCK ON or CLOCK OFF');
      return ['clock', { on: on === 'ON' }];
    }
    case 'COUNTDOWN': {
      const action = COUNTDOWNS.get(first?.toUpperCase() ?? '');
      if (!action) throw new Error('COUNTDOWN PAUSE, RESUME, TOGGLE, RESTART, ADD [seconds] or SUB [seconds]');
      // `COUNTDOWN ADD 30` gives `countdown-add` with 30 seconds; without a number the field is
      // left out and the amount is up to `act`.
      return [action, second === undefined ? {} : { seconds: whole(second, 1, 'The seconds must be a whole number from 1') }];
    }
    case 'CLEARLAYER':
      return ['clear-layer', { layer: first ?? '' }];
    case 'LIVE':
    case 'PREVIEW':
      if (first === undefined) throw new Error(`${verb} <itemId> [index]`);
      // `live abc` gives itemId `abc` with index 0, `live abc 2` the same item with index 2.
      return [
        verb === 'LIVE' ? 'live' : 'preview',
        { itemId: first, index: whole(second ?? '0', 0, 'The index must be a whole number from 0') },
      ];
    case 'MESSAGE':
      if (!text) throw new Error('MESSAGE <text>');
      return ['message', { text }];
    default:
      throw new Error(`Unknown command "${typed}"`);
  }
}

/**
 * `otherwise` is the whole error text that the sender reads after ERR.
 */
function whole(word: string, min: number, otherwise: string): number {
  const number = Number(word);
  if (!isWhole(number, min)) throw new Error(otherwise);
  return number;
}
