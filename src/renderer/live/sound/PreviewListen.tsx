import { previewGain } from '../../../shared/outputs/soundMix.ts';
import { Choice } from '../../kit/fields/Choice.tsx';
import { useLevel } from '../../kit/levels.ts';
import { useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { useSoundOutputs } from '../useDevices.ts';
import { SoundRow } from './SoundRow.tsx';
import styles from './sound.module.css';
import { sendSetting, setBus, useMix } from './sound.ts';

/** Lets the operator hear Preview, on headphones if he has some. */
export function PreviewListen() {
  const t = useT();
  const mix = useMix();
  const level = useLevel('preview');
  const deviceId = useStudio(({ state }) => state?.settings['audio.previewDevice'] ?? null);
  const devices = useSoundOutputs();
  return (
    <div className={styles.listen} data-listen>
      <SoundRow
        name={t('sound.preview')}
        what={t('sound.previewWhat')}
        bus={mix.preview}
        level={previewGain(mix) > 0 ? level : 0}
        onChange={(bus, when) => setBus('preview', bus, when)}
      />
      <Choice
        label={t('sound.previewDevice')}
        hint={t('sound.previewDevice')}
        value={deviceId}
        options={[
          { value: null, text: t('sound.defaultDevice') },
          ...devices.map(({ deviceId: value, label }) => ({ value, text: label || t('sound.unnamedDevice'), named: label !== '' })),
        ]}
        onChoose={(id) => sendSetting(['audio.previewDevice', id], { now: true })}
      />
      {!mix.preview.muted && deviceId === null && <p className={styles.warning}>{t('sound.previewDefaultWarning')}</p>}
    </div>
  );
}
