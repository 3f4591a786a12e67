import { parts } from '../../kit/texts.ts';
import { useT } from '../../kit/useT.ts';
import { useCameraMicrophone } from '../useDevices.ts';
import { AudioMeter } from './AudioMeter.tsx';
import styles from './sound.module.css';

/** The meter of the microphone that a camera has of its own; nothing for a camera without one. */
export function CameraSound({ cameraId, name }: { cameraId: string; name: string }) {
  const t = useT();
  const microphone = useCameraMicrophone(cameraId);
  if (!microphone) return null;
  const word = t('mediaPane.cameraSound');
  return (
    <p className={styles.camera}>
      {word}
      <AudioMeter deviceId={microphone} name={parts(name, word)} />
    </p>
  );
}
