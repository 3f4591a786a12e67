/*
 * Keeps the browser's device list in state, read at the start and again at each devicechange, and
 * makes live sources of the cameras in it.
 */
import { useEffect, useState } from 'react';
import type { LiveSource } from '../../shared/video/liveSources.ts';
import { errorText } from '../shell/studio.ts';
import { useT } from '../shell/useT.ts';

/** The cameras of this computer, as they are plugged in. */
export function useCameras(): LiveSource[] {
  const t = useT();
  const [devices, setDevices] = useState<readonly MediaDeviceInfo[]>([]);
  useEffect(() => {
    // An answer that comes after the component is gone is dropped.
    let wanted = true;
    const read = () =>
      navigator.mediaDevices.enumerateDevices().then(
        (all) => wanted && setDevices(all),
        (error) => orv.logError(`Could not list the cameras: ${errorText(error)}`),
      );
    void read();
    navigator.mediaDevices.addEventListener('devicechange', read);
    return () => {
      wanted = false;
      navigator.mediaDevices.removeEventListener('devicechange', read);
    };
  }, []);
  // Filtered before they are numbered: after a microphone, a first camera without a label still
  // gets n = 1.
  return devices
    .filter(({ kind, deviceId }) => kind === 'videoinput' && deviceId)
    .map(({ deviceId, label }, index) => ({ source: 'device', id: deviceId, name: label || t('mediaPane.camera', { n: index + 1 }) }));
}
