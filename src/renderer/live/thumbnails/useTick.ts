import { useEffect, useState } from 'react';

/** Counts up on each whole second of the wall clock, so that all clocks in pictures change together. */
export function useTick(on: boolean): number {
  const [tick, setTick] = useState(0);
  useEffect(() => {
    if (!on) return;
    const count = () => setTick((before) => before + 1);
    let every = 0;
    const first = window.setTimeout(
      () => {
        count();
        every = window.setInterval(count, 1000);
      },
      1000 - (Date.now() % 1000),
    );
    return () => {
      clearTimeout(first);
      clearInterval(every);
    };
  }, [on]);
  return tick;
}
