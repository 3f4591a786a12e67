import { type RefCallback, useCallback, useRef } from 'react';
import { useLatest } from '../useLatest.ts';

/**
 * For controls that report each movement of the pointer, as a slider or the browser's window for colours. `begin` is called before the first
 * value of each pick: there an undo step begins; `done` after the last one. The `ref` is that of the control, or of what is around several.
 */
export function usePick(begin: (() => void) | undefined, done = () => {}): { ref: RefCallback<HTMLElement>; picked: () => void } {
  const latestDone = useLatest(done);
  const picking = useRef(false);
  const ref = useCallback(
    (control: HTMLElement | null) => {
      if (!control) return;
      const end = () => {
        picking.current = false;
        latestDone();
      };
      // The browser's own event, which comes once, when the pointer lets go or the window closes. React's comes with each value.
      control.addEventListener('change', end);
      return () => control.removeEventListener('change', end);
    },
    [latestDone],
  );
  function picked() {
    if (!picking.current) begin?.();
    picking.current = true;
  }
  return { ref, picked };
}
