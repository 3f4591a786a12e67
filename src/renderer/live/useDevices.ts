import { useEffect, useState } from 'react';
import type { LiveSource } from '../../shared/video/liveSources.ts';
import { errorText, useStudio } from '../kit/studio.ts';
import { useT } from '../kit/useT.ts';

/** Stand for a device that has an entry of its own. */
const STAND_INS = ['default', 'communications'];

/** The cameras of this computer, as they are plugged in. */
export function useCameras(): LiveSource[] {
  const t = useT();
  return (useDevices('videoinput') ?? []).map(({ deviceId, label }, index) => ({
    source: 'device',
    id: deviceId,
    name: label || t('mediaPane.camera', { n: index + 1 }),
  }));
}

/** Where the operator listens to Preview, and where this computer could play it beside its own default. */
export function usePreviewDevice() {
  const id = useStudio(({ state }) => state?.settings['audio.previewDevice'] ?? null);
  const others = useDevices('audiooutput')?.filter(({ deviceId }) => !STAND_INS.includes(deviceId));
  /** Undefined until the browser has told. */
  const connected = id === null || others?.some(({ deviceId }) => deviceId === id);
  return { id, connected, others: others ?? [] };
}

/** Those whose names the browser tells; undefined until it does. */
function useDevices(wanted: MediaDeviceKind): MediaDeviceInfo[] | undefined {
  const [devices, setDevices] = useState<readonly MediaDeviceInfo[]>();
  useEffect(() => {
    let newest = 0;
    const read = () => {
      const own = ++newest;
      return navigator.mediaDevices.enumerateDevices().then(
        // An earlier answer may come later, and tell of what has been unplugged since.
        (all) => own === newest && setDevices(all),
        (error) => orv.logError(`Could not list the cameras and sound devices: ${errorText(error)}`),
      );
    };
    void read();
    navigator.mediaDevices.addEventListener('devicechange', read);
    return () => {
      newest = 0;
      navigator.mediaDevices.removeEventListener('devicechange', read);
    };
  }, []);
  return devices?.filter(({ kind, deviceId }) => kind === wanted && deviceId);
}
