import { useRef, useState } from 'react';
import { actOk } from './studio.ts';

/** For what must not be done twice, as Save: while the first answer is awaited, `busy` is true and asking again does nothing. */
export function useOnce(): { busy: boolean; once(action: () => Promise<unknown>): Promise<boolean> } {
  const running = useRef(false);
  const [busy, setBusy] = useState(false);

  async function once(action: () => Promise<unknown>): Promise<boolean> {
    if (running.current) return false;
    running.current = true;
    setBusy(true);
    const done = await actOk(action);
    running.current = false;
    setBusy(false);
    return done;
  }
  return { busy, once };
}
