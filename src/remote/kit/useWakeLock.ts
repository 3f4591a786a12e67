import { useEffect } from 'react';

/** Keeps the screen on while whoever calls it is shown. Phones allow that only to pages that came over HTTPS. */
export function useWakeLock(): void {
  useEffect(() => {
    if (!window.isSecureContext || !('wakeLock' in navigator)) return;
    let isShown = true;
    let lock: WakeLockSentinel | null = null;

    // The phone takes the lock away whenever the page is hidden.
    async function hold() {
      if (document.visibilityState !== 'visible' || (lock && !lock.released)) return;
      try {
        lock = await navigator.wakeLock.request('screen');
      } catch {
        // With an empty battery, say. The screen then goes dark as always.
        return;
      }
      if (!isShown) void lock.release();
    }

    void hold();
    document.addEventListener('visibilitychange', hold);
    return () => {
      isShown = false;
      document.removeEventListener('visibilitychange', hold);
      void lock?.release();
    };
  }, []);
}
