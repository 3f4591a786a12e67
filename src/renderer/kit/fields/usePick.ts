import { type RefCallback, useCallback, useRef } from 'react';

/**
 * For controls that report each movement of the pointer, as a slider or the browser's window for colours. `begin` is called before the first
 * value of each pick: there an undo step begins. The `ref` is that of the control, or of what is around several.
 */
export function usePick(begin: (() => void) | undefined): { ref: RefCallback<HTMLElement>; picked: () => void } {
  const picking = useRef(false);
  const ref = useCallback((control: HTMLElement | null) => {
    if (!control) return;
    const end = () => {
      picking.current = false;
    };
    // The browser's own event, which comes once, when the pointer lets go or the window closes. React's comes with each value.
    control.addEventListener('change', end);
    return () => control.removeEventListener('change', end);
  }, []);
  function picked() {
    if (!picking.current) begin?.();
    picking.current = true;
  }
  return { ref, picked };
}
