import { ctrlOf, type KeyPress } from '../../kit/keys.ts';

export type Shortcut =
  | 'palette'
  | 'undo'
  | 'redo'
  | 'outputs'
  | 'stageLayouts'
  | 'remote'
  | 'midi'
  | 'ai'
  | 'reloadOutputs'
  | 'store'
  | 'backups'
  | 'rehearsal'
  | 'monitorVideo'
  /** That of the digit. */
  | 'channel'
  | 'liveVideo'
  | 'countdown'
  | 'countdownLess'
  | 'countdownMore'
  | 'scripturePanel'
  | 'broadcast'
  | 'services'
  | 'team'
  | 'notifications'
  | 'notes'
  | 'listening'
  | 'lowerThird'
  | 'logo'
  | 'black'
  | 'clear'
  /** That of the digit. */
  | 'output'
  | 'nextPane'
  | 'previousPane'
  | 'shortcuts'
  | 'goLive'
  | 'next'
  | 'previous'
  | 'suggestionLive'
  | 'suggestionPreview'
  | 'suggestionDismiss';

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

/** By what they type, or by their place where that depends on Shift. */
const WITH_CTRL_SHIFT: Readonly<Record<string, Shortcut>> = {
  o: 'outputs',
  l: 'stageLayouts',
  r: 'remote',
  m: 'midi',
  i: 'ai',
  F5: 'reloadOutputs',
  s: 'store',
  u: 'backups',
  h: 'rehearsal',
  p: 'monitorVideo',
  Digit1: 'channel',
  Digit2: 'channel',
  Digit3: 'channel',
  k: 'liveVideo',
  w: 'countdown',
  BracketLeft: 'countdownLess',
  BracketRight: 'countdownMore',
  j: 'scripturePanel',
  g: 'broadcast',
  e: 'services',
  t: 'team',
  b: 'notifications',
  n: 'notes',
  a: 'listening',
};

/** What people see must change at once, whatever the operator is doing. */
const EVERYWHERE: Readonly<Record<string, Shortcut>> = { F1: 'logo', F2: 'black', F3: 'clear' };

const ARROWS: Readonly<Record<string, Shortcut>> = {
  ArrowRight: 'next',
  ArrowDown: 'next',
  PageDown: 'next',
  ArrowLeft: 'previous',
  ArrowUp: 'previous',
  PageUp: 'previous',
};

/** What a key does in the studio; null leaves it to the page. The order is that of who may take a key first. */
export function shortcutOf(press: StudioKey, situation: Situation): Shortcut | null {
  const { altKey, shiftKey, code } = press;
  const key = press.key.length === 1 ? press.key.toLowerCase() : press.key;
  const { field, covered } = situation;
  const ctrl = ctrlOf(press);

  if (ctrl && !altKey) {
    if (key === 'k' && !shiftKey) return 'palette';
    if (key === 'z' || key === 'y') {
      if (field === 'typed' || situation.ownUndo) return null;
      return key === 'z' && !shiftKey ? 'undo' : 'redo';
    }
    const shortcut = shiftKey ? (WITH_CTRL_SHIFT[key] ?? WITH_CTRL_SHIFT[code]) : undefined;
    if (shortcut) return shortcut;
  }
  if (key === 'F4' && !ctrl && !altKey) return 'lowerThird';
  const everywhere = EVERYWHERE[key];
  if (everywhere) return everywhere;
  if (ctrl && altKey && !shiftKey && !press.altGraph && !field && !covered && /^Digit[1-9]$/.test(code)) return 'output';
  if (covered || ctrl || altKey) return null;
  if (key === 'F6') return shiftKey ? 'previousPane' : 'nextPane';
  return field || situation.taken ? null : plainKey(key, shiftKey, situation);
}

function plainKey(key: string, shiftKey: boolean, { needs, suggestion }: Situation): Shortcut | null {
  if (key === '?') return 'shortcuts';
  if (key === ' ') return needs.space ? null : 'goLive';
  const step = ARROWS[key];
  if (step) return needs.arrows ? null : step;
  if (key === 'Enter' || key === 'Delete') {
    if (!suggestion || needs.enter) return null;
    if (key === 'Delete') return 'suggestionDismiss';
    return shiftKey ? 'suggestionPreview' : 'suggestionLive';
  }
  return key === 'b' || key === '.' ? 'black' : null;
}
