import { useCallback, useLayoutEffect, useRef } from 'react';

/** A function that stays the same while what it does follows each drawing: rows that get it are not drawn again for it. */
export function useLatest<Args extends unknown[], Answer>(action: (...args: Args) => Answer): (...args: Args) => Answer {
  const latest = useRef(action);
  useLayoutEffect(() => {
    latest.current = action;
  });
  return useCallback((...args) => latest.current(...args), []);
}
