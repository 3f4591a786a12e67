import { create } from 'zustand';

type Levels = Readonly<Record<string, number>>;

/** How loud each source is now, from 0 to 1, by the name that the sound mix has for it. */
export const useLevels = create<{
  /** What the outputs play, as last told. */
  live: Levels;
  /** What this page plays itself. */
  local: Levels;
}>()(() => ({ live: {}, local: {} }));

export const setLive = (live: Levels): void => useLevels.setState({ live });

export function setLocal(key: string, level: number): void {
  useLevels.setState((levels) => (levels.local[key] === level ? levels : { local: { ...levels.local, [key]: level } }));
}

export const useLevel = (key: string | null): number => useLevels((levels) => levelOf(key, levels));

export const levelOf = (key: string | null, { live, local }: { live: Levels; local: Levels }): number =>
  (key === null ? null : (live[key] ?? local[key])) ?? 0;
