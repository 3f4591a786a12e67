/** What is held down while a key or the mouse is pressed. */
export type Modifiers = Pick<KeyboardEvent, 'altKey' | 'ctrlKey' | 'metaKey' | 'shiftKey'>;
export type KeyPress = Modifiers & Pick<KeyboardEvent, 'key'>;

/** Wherever the studio says Ctrl, the Command key of a Mac does as well. */
export const ctrlOf = ({ ctrlKey, metaKey }: Modifiers): boolean => ctrlKey || metaKey;
