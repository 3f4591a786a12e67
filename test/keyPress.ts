import type { KeyPress } from '../src/renderer/kit/keys.ts';

/** A key as a page hears it, with nothing else held down unless said. */
export const keyPress = (key: string, held: Partial<KeyPress> = {}): KeyPress => ({
  key,
  altKey: false,
  ctrlKey: false,
  metaKey: false,
  shiftKey: false,
  ...held,
});
