/*
 * One row for a schedule: its name, a line on what it plays, where, how often and when next, and
 * the buttons to edit it, switch it on or off, run it now or remove it. Changes go through the
 * shared schedule helpers, while running goes straight to the automation. The row keeps no state
 * of its own and shows what it is given.
 */
import { useId } from 'react';
import type { Schedule } from '../../../shared/show/schedules.ts';
import { firstClick } from '../../kit/firstClick.ts';
import { ask } from '../../kit/modals/questions.ts';
import { openingButton } from '../../kit/opening.ts';
import { changeSchedule, changeSchedules, repeatText, targetText } from '../../kit/schedules.ts';
import { act, useStudio } from '../../kit/studio.ts';
import { parts } from '../../kit/texts.ts';
import { whenText } from '../../kit/times.ts';
import { useT } from '../../kit/useT.ts';
import styles from './AutomationTab.module.css';

interface ScheduleRowProps {
  schedule: Schedule;
  /** In ms since 1970; null when it is not due again. */
  nextAt: number | null;
  /** This computer plays the schedules. */
  canRun: boolean;
}

export function ScheduleRow({ schedule, nextAt, canRun }: ScheduleRowProps) {
  const t = useT();
  // Ties each button to the name of the schedule, so that a screen reader can tell apart buttons
  // that read the same in every row.
  const title = useId();
  // The open service and the list of services are both handed to targetText, which puts the target
  // into words.
  const service = useStudio(({ state }) => state?.service ?? null);
  const services = useStudio(({ state }) => state?.services) ?? [];
  const { id, name, enabled, target, destination } = schedule;
  // Shown only while the schedule is enabled; a disabled one says that it is off, even if a time
  // was passed in.
  const next = nextAt === null ? t('automation.noMore') : whenText(nextAt, t);

  async function cancel() {
    // Removing can't be undone from this row, so it waits for a yes; any other answer leaves the
    // schedules alone.
    if (!(await ask(t('automation.cancelConfirm', { name })))) return;
    // Passes a function from the old list to the new one rather than a finished list, and takes
    // out just the schedule with this id.
    await act(() => changeSchedules((schedules) => schedules.filter((other) => other.id !== id)));
  }

  return (
    <li className={`row ${styles.schedule}`} data-off={!enabled}>
      <div className="what">
        <span id={title} className="title cut" data-i18n-skip>
          {name}
        </span>
        <span className={`second ${styles.second}`}>
          {parts(
            targetText(target, { service, services }, t),
            t(destination === 'live' ? 'automation.toLive' : 'automation.toPreview'),
            repeatText(schedule, t),
            enabled ? next : t('automation.off'),
          )}
        </span>
      </div>
      <div className={styles.buttons}>
        <button
          type="button"
          aria-describedby={title}
          className="button quiet small"
          {...openingButton(t, { kind: 'schedule', scheduleId: id })}
        >
          {t('automation.edit')}
        </button>
        <button
          type="button"
          aria-describedby={title}
          className="button quiet small"
          onClick={firstClick(() => act(() => changeSchedule(id, { enabled: !enabled })))}
        >
          {t(enabled ? 'automation.disable' : 'automation.enable')}
        </button>
        <button
          type="button"
          aria-describedby={title}
          className="button quiet small"
          disabled={!canRun}
          title={canRun ? undefined : t('automation.needsLaptop')}
          onClick={firstClick(() => act(() => orv.automation.runNow(id)))}
        >
          {t('automation.runNow')}
        </button>
        <button type="button" aria-describedby={title} className="button quiet small danger" onClick={cancel}>
          {t('automation.cancelSchedule')}
        </button>
      </div>
    </li>
  );
}
