/*
 * Edits the date, time, zone and repetition of a schedule. The values live in the parent, which
 * gets partial changes and lays them over the 'when' it last rendered. The days of the week are
 * offered only for the repetition by days, and a last day for all but a single time. Date and time
 * go through a field that holds back an emptied value, so the parent keeps a filled one throughout
 * the typing.
 */
import { type ComponentProps, useState } from 'react';
import type { ScheduleTime } from '../../../shared/show/occurrences.ts';
import { weekday } from '../../../shared/show/zones.ts';
import { Check } from '../../kit/fields/Check.tsx';
import { Choice } from '../../kit/fields/Choice.tsx';
import { Labelled } from '../../kit/fields/Labelled.tsx';
import { WhenField } from '../../kit/fields/WhenField.tsx';
import { zones } from '../../kit/schedules.ts';
import { weekdayNames } from '../../kit/times.ts';
import { useT } from '../../kit/useT.ts';
import { ChoiceLine } from './ChoiceLine.tsx';
import styles from './ScheduleDialog.module.css';

interface ScheduleWhenProps {
  when: ScheduleTime;
  /**
   * Call this once per event with all that changes: the parent spreads over its rendered value, so
   * a second call before the next render would undo the first.
   */
  onChange: (changes: Partial<ScheduleTime>) => void;
}

const REPEATS = [
  { value: 'once', label: 'automation.repeatOnceOption' },
  { value: 'daily', label: 'automation.repeatDailyOption' },
  { value: 'weekly', label: 'automation.repeatWeeklyOption' },
  { value: 'days', label: 'automation.repeatDaysOption' },
] as const;

export function ScheduleWhen({ when, onChange }: ScheduleWhenProps) {
  const t = useT();
  const { date, time, timeZone, repeat, days, until } = when;
  // Passed as an initialiser, so the zones are listed once and not on each render.
  const [listed] = useState(zones);
  // A schedule may carry a zone that is not in this list. It is then put first, so that the field
  // can still show it.
  const known = listed.includes(timeZone) ? listed : [timeZone, ...listed];

  // Choosing 'days' with none ticked also ticks the weekday of the start date. Days ticked earlier
  // are kept, even while another repetition is chosen.
  function choose(chosen: ScheduleTime['repeat']) {
    const needsDay = chosen === 'days' && days.length === 0;
    onChange({ repeat: chosen, ...(needsDay && { days: [weekday(date)] }) });
  }
  // The day is its index in the weekday names. Sorting by number keeps the list in week order
  // whatever the order of ticking: adding 1 to [3, 5] gives [1, 3, 5].
  const tick = (day: number, ticked: boolean) =>
    onChange({ days: ticked ? [...days, day].sort((one, other) => one - other) : days.filter((other) => other !== day) });

  return (
    <>
      <div className={styles.when}>
        <Labelled label={t('automation.date')}>
          <FilledField type="date" value={date} onChange={(chosen) => onChange({ date: chosen })} />
        </Labelled>
        <Labelled label={t('automation.time')}>
          <FilledField type="time" value={time} onChange={(chosen) => onChange({ time: chosen.slice(0, 5) })} />
        </Labelled>
        <Labelled label={t('automation.timeZone')}>
          <Choice
            label={t('automation.timeZone')}
            value={timeZone}
            options={known.map((zone) => ({ value: zone, text: zone, named: true }))}
            onChoose={(zone) => onChange({ timeZone: zone })}
          />
        </Labelled>
      </div>
      <ChoiceLine label={t('automation.repeat')} value={repeat} options={REPEATS} onChange={choose} />
      {repeat === 'days' && (
        <fieldset className={styles.days} aria-label={t('automation.days')}>
          {weekdayNames(t).map((name, day) => (
            <Check key={name} checked={days.includes(day)} onChange={(ticked) => tick(day, ticked)}>
              <span data-i18n-skip>{name}</span>
            </Check>
          ))}
        </fieldset>
      )}
      {repeat !== 'once' && (
        <div className={styles.when}>
          <Labelled label={t('automation.until')}>
            <WhenField type="date" min={date} value={until ?? ''} onChange={(chosen) => onChange({ until: chosen || null })} />
          </Labelled>
        </div>
      )}
    </>
  );
}

/** Never tells of an emptied field: it is empty in the middle of typing, and has its value again when it is left so. */
function FilledField({ value, onChange, ...rest }: ComponentProps<typeof WhenField>) {
  // Known only to this field. While it is true an empty text is shown although the parent still
  // has the old value, which would otherwise come back under the operator's hands.
  const [isEmpty, setEmpty] = useState(false);
  return (
    <WhenField
      {...rest}
      value={isEmpty ? '' : value}
      onChange={(chosen) => {
        setEmpty(chosen === '');
        // Only a filled value goes up; on leaving the field empty, the parent's value shows again.
        if (chosen) onChange(chosen);
      }}
      onBlur={() => setEmpty(false)}
    />
  );
}
