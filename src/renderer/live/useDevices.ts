import { useEffect, useState } from 'react';
import { onceAMinute } from '../../bridge/pageErrors.ts';
import type { LiveSource } from '../../shared/video/liveSources.ts';
import { camerasOf, isDevice, microphoneOf } from '../drawing/cameras.ts';
import { errorText } from '../kit/studio.ts';
import { useT } from '../kit/useT.ts';

/** They may be asked for twice a second. */
const logError = onceAMinute((problem) => orv.logError(problem));

/** The cameras of this computer, as they are plugged in. */
export function useCameras(): LiveSource[] {
  const t = useT();
  return camerasOf(useDevices('videoinput') ?? []).map(({ id, name }, index) => ({
    source: 'device',
    id,
    name: name || t('mediaPane.camera', { n: index + 1 }),
  }));
}

/** Microphones, and whatever else this computer can hear. */
export const useSoundInputs = (): MediaDeviceInfo[] => (useDevices('audioinput') ?? []).filter(isDevice);

/** The id of the one that is heard while none is chosen. */
export function useUsualMicrophone(): string | undefined {
  const inputs = useDevices('audioinput');
  return (inputs?.find(({ deviceId }) => deviceId === 'default') ?? inputs?.[0])?.deviceId;
}

/** The id of the microphone that is built into a camera. */
export function useCameraMicrophone(cameraId: string | undefined): string | undefined {
  const camera = useDevices('videoinput')?.find(({ deviceId }) => deviceId === cameraId);
  const inputs = useDevices('audioinput') ?? [];
  return camera && microphoneOf(camera, inputs);
}

/** Those whose names the browser tells; undefined until it does. Asked for again when it tells of a change, and so often besides. */
export function useDevices(wanted: MediaDeviceKind, everyMs: number | null = null): MediaDeviceInfo[] | undefined {
  const [devices, setDevices] = useState<readonly MediaDeviceInfo[]>();
  useEffect(() => {
    let asked = 0;
    let shown = 0;
    async function read(): Promise<void> {
      const turn = ++asked;
      try {
        const all = await navigator.mediaDevices.enumerateDevices();
        // An earlier answer may come later, and tell of what has been unplugged since.
        if (turn < shown) return;
        shown = turn;
        setDevices((before) => (JSON.stringify(before) === JSON.stringify(all) ? before : all));
      } catch (error) {
        logError(`Could not list the cameras and sound devices: ${errorText(error)}`);
      }
    }
    void read();
    const timer = everyMs === null ? undefined : setInterval(read, everyMs);
    navigator.mediaDevices.addEventListener('devicechange', read);
    return () => {
      shown = Number.POSITIVE_INFINITY;
      clearInterval(timer);
      navigator.mediaDevices.removeEventListener('devicechange', read);
    };
  }, [everyMs]);
  return devices?.filter(({ kind, deviceId }) => kind === wanted && deviceId);
}
