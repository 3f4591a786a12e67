/*
 * Shows up to three lists of troubles, each with what can be done about it: a missed time can be
 * run now or skipped, and of two schedules that meet, the second can be put first. Warnings are
 * only told. Missed times bring their own name, while warnings and overlaps carry ids that are
 * looked up among the schedules. Trouble draws the frame and leaves itself out when it gets no
 * rows.
 */
import type { ReactNode } from 'react';
import type { StateSnapshot } from '../../../bridge/state.ts';
import type { MissedTime, Overlap } from '../../../shared/show/automation.ts';
import type { Schedule } from '../../../shared/show/schedules.ts';
import { changeSchedule } from '../../kit/schedules.ts';
import { act } from '../../kit/studio.ts';
import { parts } from '../../kit/texts.ts';
import { whenText } from '../../kit/times.ts';
import { useT } from '../../kit/useT.ts';
import styles from './AutomationTab.module.css';

interface AutomationTroublesProps extends Pick<StateSnapshot, 'automation'> {
  schedules: readonly Schedule[];
}

/** Times that were missed, files that are not here, and schedules that meet: each only while there is one. */
export function AutomationTroubles({ automation: { missed, warnings, overlaps }, schedules }: AutomationTroublesProps) {
  const t = useT();
  // Looked up by both the warnings and the overlaps, so it is built once for each render.
  const byId = new Map(schedules.map((schedule) => [schedule.id, schedule]));
  return (
    <>
      <Trouble title={t('automation.missedTitle')}>
        {missed.map((time) => (
          <Missed key={time.scheduleId} time={time} />
        ))}
      </Trouble>
      <Trouble title={t('automation.warningsTitle')}>
        {warnings.map(({ scheduleId, text }) => (
          <li key={scheduleId} className={styles.text} data-i18n-skip>
            {`${byId.get(scheduleId)?.name ?? ''}: ${text}`}
          </li>
        ))}
      </Trouble>
      <Trouble title={t('automation.overlapsTitle')}>
        {overlaps.flatMap((overlap) => {
          // Either schedule may be gone from the list while the overlap still names it.
          const [one, other] = [byId.get(overlap.a), byId.get(overlap.b)];
          // Such an overlap adds no row at all. A null in its place would count as a child, and
          // Trouble would show a heading over an empty list.
          return one && other ? [<Meeting key={`${one.id} ${other.id}`} at={overlap.at} one={one} other={other} />] : [];
        })}
      </Trouble>
    </>
  );
}

/**
 * Takes its children as an array because their number decides whether anything is shown; callers
 * must leave out rows rather than pass empty ones.
 */
function Trouble({ title, children }: { title: string; children: ReactNode[] }) {
  if (children.length === 0) return null;
  return (
    <section className={styles.trouble}>
      <h3>
        <span className="sign">!</span>
        {title}
      </h3>
      <ul aria-label={title}>{children}</ul>
    </section>
  );
}

/**
 * Both buttons name the schedule by its id alone, not the time that was missed.
 */
function Missed({ time: { scheduleId, name, at } }: { time: MissedTime }) {
  const t = useT();
  return (
    <li className={styles.line}>
      <span className={styles.text}>{t('automation.missedAt', { name, when: whenText(at, t) })}</span>
      <button type="button" className="button small" onClick={() => act(() => orv.automation.runNow(scheduleId))}>
        {t('automation.runNow')}
      </button>
      <button type="button" className="button quiet small" onClick={() => act(() => orv.automation.skipMissed(scheduleId))}>
        {t('automation.skip')}
      </button>
    </li>
  );
}

/** The higher priority goes first; of two that are alike, the one that begins first. */
function Meeting({ at, one, other }: Pick<Overlap, 'at'> & { one: Schedule; other: Schedule }) {
  const t = useT();
  // On equal priorities the one named first in the overlap wins, as the comparison includes
  // equality.
  const [first, second] = one.priority >= other.priority ? [one, other] : [other, one];
  // Names the two in the order of the overlap, whichever goes first; the part about precedence is
  // added behind it. The button lifts the second just above the first: with priorities 3 and 1,
  // the 1 becomes 4.
  const both = t('automation.overlap', { a: one.name, b: other.name, when: whenText(at, t) });
  return (
    <li className={styles.line}>
      <span className={styles.text}>{parts(both, t('automation.goesFirst', first))}</span>
      <button type="button" className="button small" onClick={() => act(() => changeSchedule(second.id, { priority: first.priority + 1 }))}>
        {t('automation.makeFirst', second)}
      </button>
    </li>
  );
}
