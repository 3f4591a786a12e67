import { useEffect, useState } from 'react';
import { act } from '../shell/studio.ts';

/** What a dialog begins with, read once: later changes of the library do not reach into what is being edited. `onGone` when it is not there. */
export function useLoaded<Loaded>(load: () => Promise<Loaded | undefined>, onGone: () => void): Loaded | null {
  const [loaded, setLoaded] = useState<Loaded | null>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when the dialog opens
  useEffect(() => {
    let wanted = true;
    void act(load).then((answer) => {
      if (!wanted) return;
      if (answer === undefined) onGone();
      else setLoaded(answer);
    });
    return () => {
      wanted = false;
    };
  }, []);
  return loaded;
}
