import { useEffect, useState } from 'react';
import { isDevice } from '../../drawing/cameras.ts';
import { useStudio } from '../../kit/studio.ts';
import { useDevices } from '../useDevices.ts';

/** On some systems the browser does not tell when headphones go. */
const LOOK_EVERY_MS = 500;
/** When headphones go, their sound moves to the room. So long after Preview has ended it, the browser would still go on with it there. */
const LETS_GO_AFTER_MS = 6000;

export interface PreviewDevice {
  /** Null is this computer's default. */
  id: string | null;
  /** Nothing may be heard before it is true. Undefined until the browser has told. */
  connected: boolean | undefined;
  /** Where this computer could play Preview beside its default. */
  others: readonly MediaDeviceInfo[];
}

/** Where the operator listens to Preview. `sounds` says that there is something to hear. */
export function usePreviewDevice(sounds: boolean): PreviewDevice {
  const id = useStudio(({ state }) => state?.settings['audio.previewDevice'] ?? null);
  const devices = useDevices('audiooutput', sounds && id !== null ? LOOK_EVERY_MS : null);
  const others = devices?.filter(isDevice);
  const isListed = id === null || others?.some(({ deviceId }) => deviceId === id);

  /** The one that was missing last, until the browser has let go of it. */
  const [lost, setLost] = useState<string>();
  useEffect(() => {
    if (id === null) return;
    if (isListed === false) setLost(id);
    if (!isListed || lost !== id) return;
    const timer = setTimeout(setLost, LETS_GO_AFTER_MS, undefined);
    return () => clearTimeout(timer);
  }, [id, isListed, lost]);
  return { id, connected: isListed && lost !== id, others: others ?? [] };
}
