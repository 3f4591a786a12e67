import { useEffect, useState } from 'react';
import { useModalLayer } from './modals/modalLayers.ts';
import { act } from './studio.ts';

/** What a dialog begins with, read once: later changes of the library do not reach into what is being edited. `onGone` when it is not there. */
export function useLoaded<Loaded>(load: () => Promise<Loaded | undefined>, onGone: () => void): Loaded | null {
  // Keys that are pressed while it is read are meant for the dialog, not for the screens.
  useModalLayer();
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
