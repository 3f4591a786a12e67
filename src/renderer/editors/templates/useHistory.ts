import { useMemo, useState } from 'react';
import { begin, change, type History, mark, redo, replace, undo, unmark } from '../../kit/design/history.ts';

export interface HistoryEdits<Designed> {
  /** Changes with one key in quick succession are one step; without a key each is its own. */
  change(edit: (present: Designed) => Designed, key?: string): void;
  /** A drag begins: `replace` takes it on, `unmark` takes it back. With a key, changes of that key take it on. */
  mark(key?: string): void;
  replace(edit: (present: Designed) => Designed): void;
  unmark(): void;
  undo(): void;
  redo(): void;
}

/** A record with an undo history of its own, for as long as its editor is open. */
export function useHistory<Designed>(first: Designed): { history: History<Designed>; edits: HistoryEdits<Designed> } {
  const [history, set] = useState(() => begin(first));
  const edits = useMemo(
    (): HistoryEdits<Designed> => ({
      change(edit, key) {
        const at = Date.now();
        set((now) => change(now, edit(now.present), key ?? null, at));
      },
      mark: (key) => set((now) => mark(now, key ?? null)),
      replace: (edit) => set((now) => replace(now, edit(now.present))),
      unmark: () => set(unmark),
      undo: () => set(undo),
      redo: () => set(redo),
    }),
    [],
  );
  return { history, edits };
}
