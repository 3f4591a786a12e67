/*
 * Shows one sound as a row: a mute button, its name, a slider, the percentage, and a meter or,
 * when muted, a badge. The stored bus comes in as a prop and each change leaves through onChange
 * as a whole bus, so the caller decides where it is kept. While the slider is moved, a local value
 * stands before the stored one, which may lag behind the hand.
 */
import { useEffect, useState } from 'react';
import type { SoundBus } from '../../../shared/outputs/soundMix.ts';
import { Slider } from '../../kit/fields/Slider.tsx';
import { Icon } from '../../kit/look/Icon.tsx';
import { percentText } from '../../kit/texts.ts';
import { useT } from '../../kit/useT.ts';
import { LevelBar } from './LevelBar.tsx';
import styles from './sound.module.css';

/** The state has followed the hand long before. */
const FOLLOWS_MS = 500;

interface SoundRowProps {
  name: string;
  /** What all sounds by it. */
  what: string;
  bus: SoundBus;
  /** As it is heard, from 0 to 1. */
  level: number;
  /** `now` is for a press; a volume is sent when the slider rests. */
  onChange: (bus: SoundBus, when: { now: boolean }) => void;
}

export function SoundRow({ name, what, bus: { muted, volume: stored }, level, onChange }: SoundRowProps) {
  const t = useT();
  // Null while the stored volume counts; otherwise where the hand last put the slider, from 0 to
  // 1.
  const [moved, setMoved] = useState<number | null>(null);
  // A further move clears the timer of the one before, so the local value is dropped 500 ms after
  // the last move and not during it. If the stored volume has not followed by then, the slider
  // goes back to it.
  useEffect(() => {
    if (moved === null) return;
    const timer = setTimeout(setMoved, FOLLOWS_MS, null);
    return () => clearTimeout(timer);
  }, [moved]);

  // A slider pulled down to 0 must hold there, so only null gives way to the stored volume.
  const volume = moved ?? stored;
  // The slider counts in whole percent, the bus from 0 to 1: a stored 0.456 is shown as 46, and a
  // move to 46 hands on 0.46.
  const pct = Math.round(volume * 100);
  const percent = percentText(pct, 100, t);
  const press = t(muted ? 'sound.unmute' : 'sound.mute', { name });
  const slider = t('sound.volume', { name });

  // Moving the slider leaves the mute as it is. The mute button in turn sends the volume shown, so
  // a move not stored yet is not lost by the press.
  function move(next: number) {
    setMoved(next);
    onChange({ muted, volume: next }, { now: false });
  }
  return (
    <div className={styles.row}>
      <button
        type="button"
        className={`button small quiet icon-only ${styles.mute}`}
        aria-pressed={muted}
        aria-label={press}
        title={`${press} — ${what}`}
        onClick={() => onChange({ muted: !muted, volume }, { now: true })}
      >
        <Icon name={muted ? 'speakerOff' : 'speaker'} />
      </button>
      <span className={`cut ${styles.name}`} title={`${name} — ${what}`}>
        {name}
      </span>
      <Slider
        label={slider}
        value={pct}
        most={100}
        text={muted ? t('sound.volumeMuted', { pct }) : percent}
        title={`${slider} — ${what}`}
        onChange={(percent) => move(percent / 100)}
      />
      <span className={styles.percent}>{percent}</span>
      {muted ? <span className={`badge ${styles.muted}`}>{t('sound.muted')}</span> : <LevelBar name={name} level={level} />}
    </div>
  );
}
