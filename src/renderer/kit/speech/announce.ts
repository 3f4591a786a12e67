import { create } from 'zustand';

interface Spoken {
  text: string;
  /** Tells apart a text that is said again. */
  seq: number;
}

/** What screen readers were last told. */
export const useSpoken = create<Spoken>()(() => ({ text: '', seq: 0 }));

/** Says something to who works with a screen reader. */
export const announce = (text: string): void => useSpoken.setState(({ seq }) => ({ text, seq: seq + 1 }));
