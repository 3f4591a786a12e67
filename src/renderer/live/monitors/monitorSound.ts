import { createContext, type RefObject, useContext, useEffect } from 'react';
import { meterElement } from '../../drawing/meterElement.ts';
import { setLocal } from '../../kit/levels.ts';
import { errorText } from '../../kit/studio.ts';

/** How the operator hears what plays inside of it, beside the room; null where he hears nothing. */
export const MonitorListen = createContext<{ gain: number; sinkId: string | null } | null>(null);

/** Plays an element to the operator as loud and where he wants it, and shows him its level. `volume` is that of the file. */
export function useMonitorSound(media: RefObject<HTMLMediaElement | null>, volume: number): void {
  const listen = useContext(MonitorListen);
  const heard = listen !== null;
  const gain = listen?.gain ?? 0;
  const sinkId = listen?.sinkId ?? '';

  useEffect(() => {
    const element = media.current;
    if (!element) return;
    let wanted = true;
    element.volume = Math.min(1, gain * volume);
    const isElsewhere = heard && element.sinkId !== sinkId;
    element.muted = gain === 0 || isElsewhere;
    if (isElsewhere) {
      void playOn(element, sinkId).then((isThere) => {
        if (wanted && isThere) element.muted = gain === 0;
      });
    }
    return () => {
      wanted = false;
    };
  }, [media, heard, gain, volume, sinkId]);
  useEffect(() => {
    if (heard && media.current) return meterElement(media.current, (level) => setLocal('preview', level));
  }, [media, heard]);
}

/** False when the device cannot be had: what plays then stays silent, as it would be heard in the room. */
async function playOn(media: HTMLMediaElement, sinkId: string): Promise<boolean> {
  try {
    await media.setSinkId(sinkId);
    return true;
  } catch (problem) {
    orv.logError(`Preview sound device: ${errorText(problem)}`);
    return false;
  }
}
