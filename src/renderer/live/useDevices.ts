import { useEffect, useState } from 'react';
import type { LiveSource } from '../../shared/video/liveSources.ts';
import { errorText } from '../kit/studio.ts';
import { useT } from '../kit/useT.ts';

/** Stand for a device that has an entry of its own. */
const STAND_INS = ['default', 'communications'];

/** The cameras of this computer, as they are plugged in. */
export function useCameras(): LiveSource[] {
  const t = useT();
  return useDevices('videoinput').map(({ deviceId, label }, index) => ({
    source: 'device',
    id: deviceId,
    name: label || t('mediaPane.camera', { n: index + 1 }),
  }));
}

/** Where this computer can play sound, beside its own default. */
export const useSoundOutputs = (): MediaDeviceInfo[] => useDevices('audiooutput').filter(({ deviceId }) => !STAND_INS.includes(deviceId));

/** Those whose names the browser tells. */
function useDevices(wanted: MediaDeviceKind): MediaDeviceInfo[] {
  const [devices, setDevices] = useState<readonly MediaDeviceInfo[]>([]);
  useEffect(() => {
    let mounted = true;
    const read = () =>
      navigator.mediaDevices.enumerateDevices().then(
        (all) => mounted && setDevices(all),
        (error) => orv.logError(`Could not list the cameras and sound devices: ${errorText(error)}`),
      );
    void read();
    navigator.mediaDevices.addEventListener('devicechange', read);
    return () => {
      mounted = false;
      navigator.mediaDevices.removeEventListener('devicechange', read);
    };
  }, []);
  return devices.filter(({ kind, deviceId }) => kind === wanted && deviceId);
}
