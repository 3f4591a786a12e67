/*
 * Turns the `ai.listen` setting on and off and, while it is on, meters the microphone. The button,
 * the words and the meter all follow the stored setting, so they change when it has come back
 * through the state.
 */
import { Icon } from '../../kit/look/Icon.tsx';
import { act, useStudio } from '../../kit/studio.ts';
import { ToolButton } from '../../kit/ToolButton.tsx';
import { useT } from '../../kit/useT.ts';
import { useUsualMicrophone } from '../useDevices.ts';
import { AudioMeter } from './AudioMeter.tsx';
import styles from './sound.module.css';

/** Switches the AI's microphone and shows what it hears. The room never hears it. */
export function AiMicRow() {
  const t = useT();
  const listening = useStudio(({ state }) => state?.settings['ai.listen']) ?? false;
  const chosen = useStudio(({ state }) => state?.settings['ai.micDeviceId']);
  const usual = useUsualMicrophone();
  // A microphone chosen in the settings goes before the usual one. With neither, the row still
  // works but has no meter.
  const microphone = chosen ?? usual;
  const press = t(listening ? 'sound.aiMicStop' : 'sound.aiMicStart');
  const name = t('sound.aiMic');
  // The meter holds its microphone open while it is on the page, so it is drawn just while
  // listening is on.
  return (
    <div className={`${styles.row} ${styles.aiMic}`}>
      <ToolButton
        small
        aria-pressed={listening}
        name={press}
        title={`${press} — ${t('sound.aiMicWhat')}`}
        onClick={() => act(() => orv.settings.set('ai.listen', !listening))}
      >
        <Icon name="mic" />
      </ToolButton>
      <span className={`cut ${styles.name}`} title={t('sound.aiMicWhat')}>
        {name}
      </span>
      <span className={`cut ${styles.aiState}`}>{t(listening ? 'sound.aiMicOn' : 'sound.aiMicOff')}</span>
      {listening && microphone && <AudioMeter deviceId={microphone} name={name} />}
    </div>
  );
}
