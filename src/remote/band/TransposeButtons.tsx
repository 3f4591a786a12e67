/*
 * Moves a song down or up by one semitone at a time. It keeps no number itself: each tap reports a
 * new total, and the display follows once the caller passes that back.
 */
import type { ReactNode } from 'react';
import { semitoneLabel } from '../../shared/remote/transpose.ts';
import { RemoteIcon } from '../kit/RemoteIcon.tsx';
import { useT } from '../texts/remoteT.ts';
import styles from './TransposeButtons.module.css';

/**
 * In semitones, either way. One more would be a whole octave, which has the same chord names.
 */
const FARTHEST = 11;

interface Given {
  /** By which this phone moves the song. */
  semitones: number;
  /**
   * Gets the new total, not the step: from 3, a tap on plus gives 4, and a reset gives 0.
   */
  onChange(semitones: number): void;
  disabled?: boolean;
  /** Makes a button of the number, which sets it back. */
  canReset?: boolean;
}

export function TransposeButtons({ semitones, onChange, disabled = false, canReset = false }: Given) {
  const t = useT();
  const number = semitoneLabel(semitones);
  const look = `${styles.number} ${semitones === 0 ? '' : styles.moved}`;
  // At 11 a further step up is cut from 12 back to 11, so the caller hears the same number again.
  const step = (by: number, name: string, icon: ReactNode) => (
    <button
      type="button"
      className="button"
      disabled={disabled}
      aria-label={name}
      onClick={() => onChange(Math.max(-FARTHEST, Math.min(FARTHEST, semitones + by)))}
    >
      {icon}
    </button>
  );
  return (
    <fieldset aria-label={t('chords.transpose')}>
      <div className={styles.group}>
        {step(-1, t('chords.down'), <RemoteIcon name="minus" />)}
        {canReset ? (
          <button
            type="button"
            className={`button bare ${look}`}
            disabled={disabled}
            aria-label={`${number} · ${t('chords.reset')}`}
            onClick={() => onChange(0)}
          >
            {number}
          </button>
        ) : (
          <span className={look}>{number}</span>
        )}
        {step(1, t('chords.up'), <RemoteIcon name="plus" />)}
      </div>
    </fieldset>
  );
}
