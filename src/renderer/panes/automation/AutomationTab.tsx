/*
 * Puts the automation pane together: the device, what runs or comes next, the troubles and the
 * schedules in one column, and the log beside them. Everything is read from the studio's state,
 * and the parts get their share as props, except PlaysNow, which reads its own. Nothing is drawn
 * until both the automation and the schedules are there.
 */
import { openingButton } from '../../kit/opening.ts';
import { act, useStudio } from '../../kit/studio.ts';
import { whenText } from '../../kit/times.ts';
import { useT } from '../../kit/useT.ts';
import { AutomationDevice } from './AutomationDevice.tsx';
import { AutomationLog } from './AutomationLog.tsx';
import styles from './AutomationTab.module.css';
import { AutomationTroubles } from './AutomationTroubles.tsx';
import { ScheduleRow } from './ScheduleRow.tsx';

/** What plays by itself: now, next, and what stands in its way. */
export function AutomationTab() {
  const t = useT();
  const automation = useStudio(({ state }) => state?.automation);
  const schedules = useStudio(({ state }) => state?.settings['automation.schedules']);
  // Undefined while no service is open; then the button that schedules the open service isn't
  // offered.
  const serviceId = useStudio(({ state }) => state?.service?.id);
  const title = useStudio(({ state }) => state?.service?.title) ?? '';
  // Stands after the hooks, which must run on each render. An empty list of schedules passes, as
  // it has a hint of its own below.
  if (!automation || !schedules) return null;

  // From a schedule's id to its next time. A schedule without an upcoming time isn't in it and its
  // row gets null. If an id were there twice, the later entry would count.
  const next = new Map(automation.upcoming.map(({ scheduleId, at }) => [scheduleId, at]));
  return (
    <div className={`scroll ${styles.tab}`}>
      <div className={styles.columns}>
        <div className={styles.column}>
          <AutomationDevice automation={automation} />
          <PlaysNow />
          <AutomationTroubles automation={automation} schedules={schedules} />
          <section className={styles.part}>
            <header>
              <h3>{t('automation.schedulesTitle')}</h3>
              {serviceId !== undefined && (
                <button
                  type="button"
                  className="button small"
                  {...openingButton(t, { kind: 'schedule', target: { kind: 'service', serviceId }, name: title })}
                >
                  {t('automation.scheduleService')}
                </button>
              )}
            </header>
            {schedules.length === 0 ? (
              <p className="hint">{t('automation.empty')}</p>
            ) : (
              <ul aria-label={t('automation.schedulesTitle')}>
                {schedules.map((schedule) => (
                  <ScheduleRow key={schedule.id} schedule={schedule} nextAt={next.get(schedule.id) ?? null} canRun={automation.isDevice} />
                ))}
              </ul>
            )}
          </section>
        </div>
        <AutomationLog log={automation.log} />
      </div>
    </div>
  );
}

/** Or what is next. */
function PlaysNow() {
  const t = useT();
  const running = useStudio(({ state }) => state?.automation.running);
  // Relies on upcoming being in order of time, since the first entry is taken as the next.
  const next = useStudio(({ state }) => state?.automation.upcoming[0]);
  // The upcoming entry is matched to its schedule by id to get the name. The name stays empty when
  // nothing is coming or the schedule isn't found.
  const name = useStudio(({ state }) => state?.settings['automation.schedules'].find(({ id }) => id === next?.scheduleId)?.name) ?? '';
  // What comes next is told only while nothing runs; a running schedule takes its place, with a
  // button to stop it.
  if (!running) return <p>{next ? t('automation.next', { name, when: whenText(next.at, t) }) : t('automation.nothingNext')}</p>;
  return (
    <div className={styles.line}>
      <span className={`dot runs ${styles.runs}`} />
      <span className={styles.text} role="status">
        {running.step ? t('automation.runningStep', running) : t('automation.running', running)}
      </span>
      <button type="button" className="button small" onClick={() => act(() => orv.automation.stop())}>
        {t('automation.stop')}
      </button>
    </div>
  );
}
