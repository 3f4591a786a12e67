import { useEffect, useRef, useState } from 'react';
import type { PlainKey } from '../../../i18n/keys.ts';
import { useLatest } from '../../kit/useLatest.ts';
import { useT } from '../../kit/useT.ts';
import type { LevelState } from './LevelWatch.ts';
import { FLOOR_DB, meterFraction } from './loudness.ts';
import { AT_REST, type Reading } from './Needle.ts';
import { readInput } from './readInput.ts';
import styles from './sound.module.css';

const STATE_NAMES: Readonly<Record<LevelState, PlainKey>> = {
  good: 'mediaPane.levelGood',
  low: 'mediaPane.levelLow',
  silent: 'mediaPane.levelSilent',
  clipping: 'mediaPane.levelClipping',
  muted: 'mediaPane.levelMuted',
  off: 'mediaPane.levelOff',
};
const STATE_TONE: Readonly<Record<LevelState, string>> = {
  good: 'var(--tone-teal)',
  low: 'var(--tone-amber)',
  silent: 'var(--tone-dim)',
  clipping: 'var(--tone-rose)',
  muted: 'var(--tone-dim)',
  off: 'var(--tone-dim)',
};

interface AudioMeterProps {
  deviceId: string;
  /** Of what is heard by it. */
  name: string;
}

/** Whether a microphone of this computer delivers sound that can be used. It is open as long as this is on the page. */
export function AudioMeter({ deviceId, name }: AudioMeterProps) {
  const t = useT();
  const bar = useRef<HTMLSpanElement>(null);
  const [state, setState] = useState(AT_REST.state);

  // It moves twelve times a second: past React, and without any layout.
  const show = useLatest((reading: Reading) => {
    setState(reading.state);
    const meter = bar.current;
    if (!meter) return;
    const db = Math.round(reading.db);
    meter.style.setProperty('--to', percent(reading.db));
    meter.style.setProperty('--peak', percent(reading.peakDb));
    meter.ariaValueNow = `${db}`;
    meter.ariaValueText = t('mediaPane.meterValue', { db, state: t(STATE_NAMES[reading.state]) });
  });
  useEffect(() => readInput(deviceId, name, show), [deviceId, name, show]);

  return (
    <span className={styles.input}>
      {/* biome-ignore lint/a11y/useSemanticElements: the browser's own meter has no colours by place */}
      <span
        ref={bar}
        role="meter"
        className="meter"
        data-peak
        aria-label={t('mediaPane.meterLabel', { name })}
        aria-valuemin={FLOOR_DB}
        aria-valuemax={0}
        aria-valuenow={FLOOR_DB}
        style={{ '--to': '0%', '--peak': '0%' }}
      />
      <span className={styles.state} style={{ '--tone': STATE_TONE[state] }}>
        {t(STATE_NAMES[state])}
      </span>
    </span>
  );
}

/** Whole ones: a sound that stays about as loud is not drawn again. */
const percent = (db: number): string => `${Math.round(meterFraction(db) * 100)}%`;
