import { useEffect } from 'react';
import { act } from './studio.ts';

/** What these keys do wherever the focus is, in a text field too. */
const EVERYWHERE: Record<string, () => Promise<unknown>> = {
  F3: () => orv.layers.clearAll(),
};

export function useShortcuts(): void {
  useEffect(() => {
    const press = (event: KeyboardEvent) => {
      const action = EVERYWHERE[event.key];
      if (!action) return;
      event.preventDefault();
      act(action);
    };
    window.addEventListener('keydown', press);
    return () => window.removeEventListener('keydown', press);
  }, []);
}
