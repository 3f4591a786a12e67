/*
 * Edits the countdown of a service item: its kind, its end or its length, its label and what
 * happens at zero. Nothing is held here: the fields show `item.countdown`, and each change sends a
 * whole new item to `onChange`, which the owner has to pass back.
 */
import type { Countdown } from '../../shared/library/serviceItems.ts';
import { addClock } from '../../shared/library/serviceTimes.ts';
import { Check } from '../kit/fields/Check.tsx';
import { Choice } from '../kit/fields/Choice.tsx';
import { NumberField } from '../kit/fields/NumberField.tsx';
import { WhenField } from '../kit/fields/WhenField.tsx';
import { useT } from '../kit/useT.ts';
import styles from './ItemDialog.module.css';
import type { ItemFieldsProps } from './ItemFieldsProps.ts';

/** Up to a time of day or for some minutes, and what happens then. */
export function CountdownFields({ item, onChange }: ItemFieldsProps<'countdown'>) {
  const t = useT();
  // The item counts in seconds and the field in minutes: 90 is shown as 1.5, and a typed 2.5 is
  // stored as 150. Rounding keeps the seconds whole, so 0.33 becomes 20.
  const { mode, time, seconds, label } = item.countdown;
  // Lays the changes over the present countdown. The field that a mode hides therefore keeps its
  // value, and switching there and back loses nothing.
  const change = (changes: Partial<Countdown>) => onChange({ ...item, countdown: { ...item.countdown, ...changes } });
  // The name serves for reading the flag and for writing it, so both always concern the same one.
  const check = (name: 'advanceAtZero' | 'fullscreen', text: string) => (
    <Check checked={item.countdown[name]} onChange={(checked) => change({ [name]: checked })}>
      {text}
    </Check>
  );

  return (
    <>
      <div className={styles.line}>
        <Choice
          label={t('item.countdownKind')}
          value={mode}
          options={[
            { value: 'until', text: t('item.until') },
            { value: 'for', text: t('item.for') },
          ]}
          onChoose={(chosen) => change({ mode: chosen })}
        />
        {mode === 'until' ? (
          <WhenField
            type="time"
            aria-label={t('item.clockTime')}
            value={addClock(time, 0) ?? ''}
            onChange={(chosen) => change({ time: chosen })}
          />
        ) : (
          <NumberField
            aria-label={t('item.minutes')}
            min={0}
            step="any"
            value={String(seconds / 60)}
            onChange={(typed) => change({ seconds: Math.round(Number(typed) * 60) })}
          />
        )}
        <input
          className={`field ${styles.grows}`}
          aria-label={t('item.countdownLabel')}
          value={label}
          onChange={({ target }) => change({ label: target.value })}
        />
      </div>
      <div className={styles.checks}>
        {check('advanceAtZero', t('item.nextAtZero'))}
        {check('fullscreen', t('item.fullScreen'))}
      </div>
    </>
  );
}
