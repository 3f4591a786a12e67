import { create } from 'zustand';

/** What screen readers were last told; `seq` also tells apart a text that is said again. */
export const useSpoken = create<{ text: string; seq: number }>()(() => ({ text: '', seq: 0 }));

/** Says something to who works with a screen reader. */
export const announce = (text: string): void => useSpoken.setState(({ seq }) => ({ text, seq: seq + 1 }));
