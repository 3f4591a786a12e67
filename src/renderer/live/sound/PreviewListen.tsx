/*
 * Draws the sound row of Preview with a choice of output device below it, and warnings where the
 * chosen device calls for them. Volume and mute go out through setBus, the device through
 * sendSetting; what is shown comes back from the stored settings and the device prop, so nothing
 * is kept here. The meter stays at 0 until the device is known to be connected and Preview has
 * some gain.
 */
import { previewGain } from '../../../shared/outputs/soundMix.ts';
import { Choice } from '../../kit/fields/Choice.tsx';
import { useLevel } from '../../kit/levels.ts';
import { useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { SoundRow } from './SoundRow.tsx';
import styles from './sound.module.css';
import { sendSetting, setBus, useMix } from './sound.ts';
import type { PreviewDevice } from './usePreviewDevice.ts';

/** Lets the operator hear Preview, on headphones if he has some. */
export function PreviewListen({ device: { id, connected, others } }: { device: PreviewDevice }) {
  const t = useT();
  const mix = useMix();
  const level = useLevel('preview');
  // A device that has gone is not in the list any more, so its option and the warning take their
  // name from the settings. An empty name falls through to the unnamed text as well, which ??
  // would not do.
  const chosenName = useStudio(({ state }) => state?.settings['audio.previewDeviceName']) || t('sound.unnamedDevice');
  const devices = others.map(({ deviceId, label }) => ({ value: deviceId, text: label || t('sound.unnamedDevice'), named: label !== '' }));

  // The label is stored beside the id because it can be looked up only while the device is listed.
  // Null, the default, matches no entry and stores an empty name. The name goes first, so the new
  // id is not sent ahead of it.
  function choose(chosen: string | null) {
    sendSetting(['audio.previewDeviceName', others.find(({ deviceId }) => deviceId === chosen)?.label ?? ''], { now: true });
    sendSetting(['audio.previewDevice', chosen], { now: true });
  }
  return (
    <div className={styles.listen} data-listen>
      <SoundRow
        name={t('sound.preview')}
        what={t('sound.previewWhat')}
        bus={mix.preview}
        level={connected && previewGain(mix) > 0 ? level : 0}
        onChange={(bus, when) => setBus('preview', bus, when)}
      />
      <Choice
        label={t('sound.previewDevice')}
        hint={t('sound.previewDevice')}
        value={id}
        options={[
          { value: null, text: t('sound.defaultDevice') },
          ...devices,
          ...(id === null || others.some(({ deviceId }) => deviceId === id) ? [] : [{ value: id, text: chosenName, named: true }]),
        ]}
        onChoose={choose}
      />
      {!mix.preview.muted && id === null && <p className={styles.warning}>{t('sound.previewDefaultWarning')}</p>}
      {connected === false && <p className={styles.warning}>{t('sound.previewDeviceMissing', { name: chosenName })}</p>}
    </div>
  );
}
