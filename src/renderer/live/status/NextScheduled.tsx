/*
 * Shows one line about the schedules: the one running now or else the next one due. Both come from
 * the state, and nothing is drawn until it is there or when there is nothing to tell.
 */
import { useStudio } from '../../kit/studio.ts';
import { whenText } from '../../kit/times.ts';
import { useT } from '../../kit/useT.ts';
import { nextAction } from './nextAction.ts';
import styles from './status.module.css';

/** What plays by itself now, or what will. */
export function NextScheduled() {
  const t = useT();
  const automation = useStudio(({ state }) => state?.automation);
  const schedules = useStudio(({ state }) => state?.settings['automation.schedules']);
  if (!automation || !schedules) return null;

  const { running } = automation;
  const next = nextAction(automation, schedules);
  // What runs goes before what is next. With neither, this is null and the line disappears.
  const text = running
    ? t('automation.running', running)
    : next && t('workspace.scheduledNext', { name: next.name, when: whenText(next.at, t) });
  if (!text) return null;
  return (
    <span className={`cut wide ${styles.scheduled}`} data-running={running !== null} title={text}>
      {text}
    </span>
  );
}
