/*
 * Turns the master bus of the sound mix on and off for the whole program, leaving its other
 * settings as they are because the bus is spread into the new one.
 */
import { Icon } from '../../kit/look/Icon.tsx';
import { useT } from '../../kit/useT.ts';
import { setBus, useMix } from '../sound/sound.ts';
import styles from './ProductionBar.module.css';

/** Mutes everything that the room hears from this program. */
export function MasterSound() {
  const t = useT();
  const { master } = useMix();
  const { muted } = master;
  const name = t('sound.master');
  // Tells what a press will do, while aria-pressed tells what holds now.
  const label = t(muted ? 'sound.unmute' : 'sound.mute', { name });
  return (
    <button
      type="button"
      className={`button large quiet ${styles.sound}`}
      aria-pressed={muted}
      aria-label={label}
      title={`${label} — ${t('sound.masterWhat')}`}
      onClick={() => setBus('master', { ...master, muted: !muted }, { now: true })}
    >
      <Icon name={muted ? 'speakerOff' : 'speaker'} />
      <span className="wide">{muted ? t('sound.allMuted') : name}</span>
    </button>
  );
}
