import { useEffect, useState } from 'react';

/** Countdowns turn over with those on the screens, and never a moment too early. */
const AFTER_SECOND_MS = 5;

export const serverNow = (offsetMs: number): number => Date.now() + offsetMs;

/** The presenting computer's time, at each of its whole seconds anew. */
export function useServerClock(offsetMs: number): number {
  const [now, setNow] = useState(() => serverNow(offsetMs));
  useEffect(() => {
    let timer = 0;
    const tick = () => {
      const at = serverNow(offsetMs);
      setNow(at);
      timer = window.setTimeout(tick, 1000 - (((at % 1000) + 1000) % 1000) + AFTER_SECOND_MS);
    };
    tick();
    return () => clearTimeout(timer);
  }, [offsetMs]);
  return now;
}
