import { createContext, type RefObject, useContext, useEffect } from 'react';
import { meterElement } from '../../drawing/meterElement.ts';
import { setLocal } from '../../kit/levels.ts';
import { errorText } from '../../kit/studio.ts';

/** How the operator hears what plays inside of it, beside the room; null where he hears nothing. */
export const MonitorListen = createContext<{ gain: number; sinkId: string | null } | null>(null);

/** Plays an element to the operator as loud and where he wants it, and shows him its level. `volume` is that of the file. */
export function useListening(media: RefObject<HTMLMediaElement | null>, volume: number): void {
  const listen = useContext(MonitorListen);
  const heard = listen !== null;
  const gain = listen?.gain ?? 0;
  const sinkId = listen?.sinkId ?? '';

  useEffect(() => {
    if (!media.current) return;
    media.current.muted = gain === 0;
    media.current.volume = Math.min(1, gain * volume);
  }, [media, gain, volume]);
  useEffect(() => {
    if (heard && media.current && media.current.sinkId !== sinkId) void playOn(media.current, sinkId);
  }, [media, heard, sinkId]);
  useEffect(() => {
    if (heard && media.current) return meterElement(media.current, (level) => setLocal('preview', level));
  }, [media, heard]);
}

/** On the device that it had, when that one cannot be had. */
async function playOn(media: HTMLMediaElement, sinkId: string): Promise<void> {
  try {
    await media.setSinkId(sinkId);
  } catch (problem) {
    orv.logError(`Preview sound device: ${errorText(problem)}`);
  }
}
