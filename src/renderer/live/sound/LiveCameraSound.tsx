/*
 * Finds a camera among the live layers and meters its own microphone, independent of the mix. It
 * draws nothing when no device is live or when the camera has no microphone.
 */
import type { LayerContent, LayerState, LiveContent } from '../../../shared/show/layers.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { parts } from '../../kit/texts.ts';
import { useT } from '../../kit/useT.ts';
import { useCameraMicrophone } from '../useDevices.ts';
import { AudioMeter } from './AudioMeter.tsx';
import styles from './sound.module.css';

/** Whether the microphone of the camera on Live hears anything, also while the room does not hear it. */
export function LiveCameraSound({ layers }: { layers: LayerState }) {
  const t = useT();
  // The media layer is asked first, so with a camera in both layers the background's is not
  // metered.
  const camera = [layers.media, layers.background].find(isCamera);
  const microphone = useCameraMicrophone(camera?.id);
  if (!camera || !microphone) return null;
  return (
    <p className={`${styles.sound} ${styles.camera}`}>
      <Icon name="mic" />
      <AudioMeter deviceId={microphone} name={parts(camera.name, t('mediaPane.cameraSound'))} />
    </p>
  );
}

/**
 * Live content from another source than a device does not count.
 */
const isCamera = (content: LayerContent | null): content is LiveContent => content?.kind === 'live' && content.source === 'device';
