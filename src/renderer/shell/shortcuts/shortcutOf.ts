import { COMMAND_IDS, COMMANDS, type Command } from '../../../shared/app/commands.ts';
import { ctrlOf, KEY_NAMES, type KeyPress } from '../../kit/keys.ts';

/** A key by what it types, and by its place on the keyboard. */
export interface StudioKey extends KeyPress {
  code: string;
  /** Held to type characters that have no key of their own. */
  altGraph: boolean;
}

/** Where a key was pressed, and what lies over the studio then. */
export interface Situation {
  /** In a field, or in a drop-down list, which has no typing to undo. */
  field: 'typed' | 'list' | null;
  /** The control needs these keys for itself. */
  needs: { arrows: boolean; space: boolean; enter: boolean };
  /** It has done something with the key. */
  taken: boolean;
  /** A dialog, a question or the palette. */
  covered: boolean;
  /** An editor that takes back its own steps. */
  ownUndo: boolean;
  /** The AI suggests something. */
  suggestion: boolean;
}

/** What people see must change at once, whatever is held with these. */
const SCREEN_KEY = /^F[123]$/;
/** What these type depends on Shift: they are known by their place. */
const PLACED_KEY = /^(?:Digit|Bracket)/;

/** By keys as the browser names them: `Ctrl+Shift+o`, `Ctrl+Alt+Digit1`. */
const COMMAND_AT = new Map(
  COMMAND_IDS.flatMap((command) => {
    const record = COMMANDS[command];
    return 'keys' in record ? record.keys.map((keys): [string, Command] => [named(keys), command]) : [];
  }),
);

function named(keys: string): string {
  const held = keys.split('+');
  const key = held.pop() ?? '';
  return [...held, KEY_NAMES[key] ?? (/^\d$/.test(key) ? `Digit${key}` : unshifted(key))].join('+');
}

function unshifted(key: string): string {
  return key.length === 1 ? key.toLowerCase() : key;
}

/** What a key does in the studio; null leaves it to the page. */
export function shortcutOf(press: StudioKey, situation: Situation): Command | null {
  const command = commandAt(press);
  return command && isFree(command, press, situation) ? command : null;
}

function commandAt(press: StudioKey): Command | undefined {
  const key = unshifted(press.key);
  const held = (ctrlOf(press) ? 'Ctrl+' : '') + (press.altKey ? 'Alt+' : '');
  // Shift changes nothing where no other command needs it.
  const at = (name: string) => (press.shiftKey && COMMAND_AT.get(`${held}Shift+${name}`)) || COMMAND_AT.get(held + name);
  const command = at(key) ?? (PLACED_KEY.test(press.code) ? at(press.code) : undefined);
  return command ?? (SCREEN_KEY.test(key) ? COMMAND_AT.get(key) : undefined);
}

/** Whether the page does not need the key itself. Those with Ctrl and most function keys work everywhere, also in fields and dialogs. */
function isFree(command: Command, press: StudioKey, { field, needs, taken, covered, ownUndo, suggestion }: Situation): boolean {
  const { key, shiftKey, altGraph } = press;
  if (command === 'undo' || command === 'redo') return field !== 'typed' && !ownUndo;
  // On some keyboards they type a character.
  if (command === 'output') return !shiftKey && !altGraph && !field && !covered;
  if (command === 'nextPane' || command === 'previousPane') return !covered;
  if (ctrlOf(press) || /^F\d/.test(key)) return true;
  if (covered || field || taken) return false;
  if (key === ' ') return !needs.space;
  if (key === 'Enter' || key === 'Delete') return suggestion && !needs.enter;
  return !needs.arrows || !/^(?:Arrow|Page)/.test(key);
}
