import { LOCAL_KEYS } from '../../shared/app/localKeys.ts';

/** What is held down while a key or the mouse is pressed. */
export type Modifiers = Pick<KeyboardEvent, 'altKey' | 'ctrlKey' | 'metaKey' | 'shiftKey'>;
export type KeyPress = Modifiers & Pick<KeyboardEvent, 'key'>;

/** Wherever the studio says Ctrl, the Command key of a Mac does as well. */
export const ctrlOf = ({ ctrlKey, metaKey }: Modifiers): boolean => ctrlKey || metaKey;

/** Ctrl+S, which saves in every editor. */
export const isSave = (event: KeyPress): boolean => event.key.toLowerCase() === 's' && ctrlOf(event) && !event.shiftKey && !event.altKey;

/** Typing has an undo of its own there. */
export const isTypedInto = (target: EventTarget | null): boolean =>
  target instanceof Element && target.matches('textarea, input:not([type="range"], [type="checkbox"], [type="color"])');

/** As the browser names the keys that are written otherwise on the keyboard; brackets by their place. */
export const KEY_NAMES: Readonly<Record<string, string>> = {
  '←': 'ArrowLeft',
  '→': 'ArrowRight',
  '↑': 'ArrowUp',
  '↓': 'ArrowDown',
  'Page Up': 'PageUp',
  'Page Down': 'PageDown',
  Space: ' ',
  '[': 'BracketLeft',
  ']': 'BracketRight',
};

/** What screen readers are told of the keys of a control (`aria-keyshortcuts`). */
export const spokenKeys = (...names: (keyof typeof LOCAL_KEYS)[]): string =>
  names
    .flatMap((name): readonly string[] => LOCAL_KEYS[name].keys)
    .filter((keys) => !keys.endsWith('click'))
    .map((keys) => keys.replace('Ctrl', 'Control').replace(/[←→↑↓]/, (arrow) => KEY_NAMES[arrow] ?? arrow))
    .join(' ');
