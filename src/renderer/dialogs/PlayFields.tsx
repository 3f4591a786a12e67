/*
 * Edits playback settings without keeping any of them: values are read from `settings`, and a
 * change is answered with just the property that changed. Times are milliseconds in the settings
 * and seconds in the number fields, with `msOf` leading back. The in and out points can also be
 * taken from the player, which this code reaches through `playedMs`.
 */
import type { ComponentProps } from 'react';
import type { MediaSettings } from '../../shared/library/media.ts';
import { Labelled } from '../kit/fields/Labelled.tsx';
import { NumberField } from '../kit/fields/NumberField.tsx';
import { Radios } from '../kit/fields/Radios.tsx';
import { Slider } from '../kit/fields/Slider.tsx';
import { seconds } from '../kit/times.ts';
import { useT } from '../kit/useT.ts';
import styles from './MediaDialog.module.css';

interface PlayFieldsProps {
  settings: MediaSettings;
  /**
   * Gets the changed properties alone, so the caller has to merge them into the rest.
   */
  onChange: (changed: Partial<MediaSettings>) => void;
  /** Where the dialog's player is. */
  playedMs: () => number;
}

/**
 * The literal values give the chosen mode its type, and the order here is the order of the
 * choices.
 */
const MODES = [
  { value: 'loop', label: 'mediaDetails.loop', hint: 'mediaDetails.loopHint' },
  { value: 'once', label: 'mediaDetails.once', hint: 'mediaDetails.onceHint' },
  { value: 'stop', label: 'mediaDetails.stop', hint: 'mediaDetails.stopHint' },
] as const;

/**
 * The end of both fade sliders. With steps of 250 ms that makes 40 steps.
 */
const LONGEST_FADE_MS = 10_000;

/**
 * Reads typed seconds as whole milliseconds: "2.5" gives 2500 and "-3" gives 0. Text that is no
 * number gives NaN, which Math.max lets through, so the `|| 0` after it is needed.
 */
const msOf = (typed: string): number => Math.max(0, Math.round(Number(typed) * 1000)) || 0;

/** How a film or a sound plays: from where to where, how loud, and what happens then. */
export function PlayFields({ settings, onChange, playedMs }: PlayFieldsProps) {
  const t = useT();
  // An outMs of null means the end of the file. A typed 0, an emptied field and a player still at
  // its start all become null, because an out point at 0 would leave nothing to play. For inMs the
  // same inputs give 0, the start. The volume runs from 0 to 1 and is shown in percent, so 0.35
  // reads as 35.
  const { playMode, inMs, outMs, fadeInMs, fadeOutMs, volume } = settings;
  // Two decimals, always, as the sliders move by quarters of a second: 1250 ms shows as 1.25, with
  // the decimal sign of the language. The steady number of digits also keeps the label from
  // changing its length at each step.
  const fade = (ms: number) =>
    t('mediaDetails.seconds', {
      value: (ms / 1000).toLocaleString(t.locale, { minimumFractionDigits: 2, maximumFractionDigits: 2 }),
    });
  return (
    <>
      <div className={styles.line}>
        <span>{t('mediaDetails.atEnd')}</span>
        <Radios label={t('mediaDetails.atEnd')} value={playMode} options={MODES} onChange={(mode) => onChange({ playMode: mode })} />
      </div>
      <div className={styles.halves}>
        <div className="labelled">
          <span>{t('mediaDetails.inPoint')}</span>
          <div className={styles.point}>
            <NumberField
              aria-label={t('mediaDetails.inPointLabel')}
              min={0}
              step="any"
              value={seconds(inMs)}
              onChange={(typed) => onChange({ inMs: msOf(typed) })}
            />
            <button type="button" className="button" onClick={() => onChange({ inMs: playedMs() })}>
              {t('mediaDetails.fromPlayer')}
            </button>
          </div>
        </div>
        <div className="labelled">
          <span>{t('mediaDetails.outPoint')}</span>
          <div className={styles.point}>
            <NumberField
              aria-label={t('mediaDetails.outPointLabel')}
              placeholder={t('mediaDetails.outPointPlaceholder')}
              min={0}
              step="any"
              value={seconds(outMs)}
              onChange={(typed) => onChange({ outMs: msOf(typed) || null })}
            />
            <button type="button" className="button" onClick={() => onChange({ outMs: playedMs() || null })}>
              {t('mediaDetails.fromPlayer')}
            </button>
            {outMs !== null && (
              <button type="button" className="button quiet" onClick={() => onChange({ outMs: null })}>
                {t('mediaDetails.toEnd')}
              </button>
            )}
          </div>
        </div>
        <ShownSlider
          label={t('mediaDetails.fadeIn')}
          value={fadeInMs}
          most={LONGEST_FADE_MS}
          step={250}
          text={fade(fadeInMs)}
          onChange={(ms) => onChange({ fadeInMs: ms })}
        />
        <ShownSlider
          label={t('mediaDetails.fadeOut')}
          value={fadeOutMs}
          most={LONGEST_FADE_MS}
          step={250}
          text={fade(fadeOutMs)}
          onChange={(ms) => onChange({ fadeOutMs: ms })}
        />
        <ShownSlider
          label={t('mediaDetails.volume')}
          value={volume}
          most={1}
          step={0.05}
          text={volume.toLocaleString(t.locale, { style: 'percent' })}
          onChange={(loud) => onChange({ volume: loud })}
        />
      </div>
      <p className={styles.about}>{t('mediaDetails.soundHint')}</p>
    </>
  );
}

/** Under its name, with its value. */
const ShownSlider = (props: ComponentProps<typeof Slider>) => (
  <Labelled label={`${props.label} · ${props.text}`}>
    <Slider {...props} />
  </Labelled>
);
