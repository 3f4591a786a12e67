/*
 * Makes a countdown that runs either until a time of day or for a number of minutes, and hands it
 * to Buttons as a draft. The settings sit together in one state object, except for the length,
 * which is kept as typed text and turned into seconds on each render. Switching the kind loses
 * nothing, as the time and the minutes are held apart.
 */
import { useState } from 'react';
import type { Countdown } from '../../../shared/library/serviceItems.ts';
import { suggestedUntil } from '../../../shared/show/countdownText.ts';
import { Check } from '../../kit/fields/Check.tsx';
import { Choice } from '../../kit/fields/Choice.tsx';
import { NumberField } from '../../kit/fields/NumberField.tsx';
import { useT } from '../../kit/useT.ts';
import { BASE } from '../service/addToService.ts';
import { Block } from './Block.tsx';
import { Buttons } from './Buttons.tsx';
import styles from './ExtrasTab.module.css';
import { UntilField } from './UntilField.tsx';

const USUAL_MINUTES = '5';

export function CountdownBlock() {
  const t = useT();
  const [minutes, setMinutes] = useState(USUAL_MINUTES);
  // `seconds` is left out because it comes from the minutes field and joins the rest when the
  // draft is built. The function runs once, so the suggested time and the label's wording are
  // those of the first render.
  const [countdown, setCountdown] = useState<Omit<Countdown, 'seconds'>>(() => ({
    mode: 'until',
    time: suggestedUntil(Date.now()),
    label: t('extras.defaultLabel'),
    advanceAtZero: true,
    fullscreen: true,
  }));
  const { mode, time, label } = countdown;
  // Builds on the countdown of this render, so changes that belong together must go in one call: a
  // second call in the same event would undo the first.
  const change = (changes: Partial<Countdown>) => setCountdown({ ...countdown, ...changes });
  // "2.5" gives 150 seconds. An empty field counts as 0 and is raised to 1, so the length is never
  // zero.
  const seconds = Math.max(1, Math.round(Number(minutes) * 60));
  const check = (name: 'advanceAtZero' | 'fullscreen', text: string) => (
    <Check checked={countdown[name]} onChange={(checked) => change({ [name]: checked })}>
      {text}
    </Check>
  );

  // A draft is held back in one case: counting until a time while the time is empty. Counting for
  // some minutes ignores the time. An empty label stays empty in the draft; the general word is
  // used for the notice alone.
  return (
    <Block title={t('extras.countdown')}>
      <div className={styles.line}>
        <Choice
          label={t('extras.countdownKind')}
          value={mode}
          options={[
            { value: 'until', text: t('extras.until') },
            { value: 'for', text: t('extras.for') },
          ]}
          onChoose={(chosen) => change({ mode: chosen })}
        />
        {mode === 'until' ? (
          <UntilField aria-label={t('extras.clockTime')} value={time} onChange={(chosen) => change({ time: chosen })} />
        ) : (
          <span className={styles.line}>
            <NumberField aria-label={t('extras.minutes')} min={0.5} step={0.5} value={minutes} onChange={setMinutes} />
            {t('extras.minutesUnit')}
          </span>
        )}
      </div>
      <input
        className="field"
        placeholder={t('extras.labelPlaceholder')}
        aria-label={t('extras.countdownLabel')}
        value={label}
        onChange={({ target }) => change({ label: target.value })}
      />
      <div className={styles.checks}>
        {check('advanceAtZero', t('extras.advance'))}
        {check('fullscreen', t('extras.fullscreen'))}
      </div>
      <Buttons
        live
        draft={mode === 'until' && !time ? null : { ...BASE, type: 'countdown', countdown: { ...countdown, seconds } }}
        missing={t('extras.clockTime')}
        label={label || t('extras.countdown')}
      />
    </Block>
  );
}
