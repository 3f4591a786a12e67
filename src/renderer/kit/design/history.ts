/** Later changes of the same control belong to its first one while they come faster than this. */
const SAME_HAND_MS = 800;
const MOST_STEPS = 100;

/** What is being designed, with what it was and what was taken back. */
export interface History<Designed> {
  present: Designed;
  /** The oldest first. */
  past: readonly Designed[];
  /** The nearest first. */
  future: readonly Designed[];
  /** The control that changed it last, and when: never long ago while a colour is picked. Null when the next change is a step of its own. */
  last: { key: string; at: number } | null;
}

export const begin = <Designed>(present: Designed): History<Designed> => ({ present, past: [], future: [], last: null });

/** Changes with one key that follow each other quickly are one step, however long they go on: a slider that is pulled, a number that is typed. */
export function change<Designed>(
  { present, past, last }: History<Designed>,
  next: Designed,
  key: string | null,
  at: number,
): History<Designed> {
  const goesOn = key !== null && last?.key === key && at - last.at < SAME_HAND_MS;
  return {
    present: next,
    past: goesOn ? past : pushed(past, present),
    future: [],
    last: key === null ? null : { key, at: goesOn ? Math.max(at, last.at) : at },
  };
}

/** A drag begins, or the control of that key is opened to pick from it: all that comes of it is one step, with whatever rests. */
export const mark = <Designed>({ present, past }: History<Designed>, key: string | null): History<Designed> => ({
  present,
  past: pushed(past, present),
  future: [],
  last: key === null ? null : { key, at: Number.POSITIVE_INFINITY },
});

/** The drag goes on. */
export const replace = <Designed>(history: History<Designed>, present: Designed): History<Designed> => ({ ...history, present });

/** The drag was given up: nothing is left of it. */
export const unmark = <Designed>({ present, past }: History<Designed>): History<Designed> => ({
  present: past.at(-1) ?? present,
  past: past.slice(0, -1),
  future: [],
  last: null,
});

export function undo<Designed>({ present, past, future }: History<Designed>): History<Designed> {
  const before = past.at(-1);
  if (before === undefined) return { present, past, future, last: null };
  return { present: before, past: past.slice(0, -1), future: [present, ...future], last: null };
}

export function redo<Designed>({ present, past, future }: History<Designed>): History<Designed> {
  const [next, ...later] = future;
  if (next === undefined) return { present, past, future, last: null };
  return { present: next, past: pushed(past, present), future: later, last: null };
}

const pushed = <Designed>(past: readonly Designed[], present: Designed): readonly Designed[] => [...past, present].slice(-MOST_STEPS);
