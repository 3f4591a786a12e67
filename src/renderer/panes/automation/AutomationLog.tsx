/*
 * Lists the latest entries of the log, each with its time, its outcome in words, and the
 * schedule's name with the reason. The log is read as growing at its end, so it is cut from there
 * and turned round for display.
 */
import type { PlainKey } from '../../../i18n/keys.ts';
import type { AutomationLogEntry } from '../../../shared/show/automation.ts';
import { parts } from '../../kit/texts.ts';
import { whenText } from '../../kit/times.ts';
import { useT } from '../../kit/useT.ts';
import styles from './AutomationTab.module.css';

/**
 * The Record type makes the type check fail when an outcome is added without its text.
 */
const OUTCOME: Record<AutomationLogEntry['outcome'], PlainKey> = {
  done: 'automation.outcomeDone',
  missed: 'automation.outcomeMissed',
  failed: 'automation.outcomeFailed',
  skipped: 'automation.outcomeSkipped',
  started: 'automation.outcomeStarted',
};

/**
 * With 120 entries the last 50 are taken, indexes 70 to 119, and 119 stands on top. The cut makes
 * a new array, so turning it round leaves the log in the state as it was.
 */
const SHOWN = 50;

/** What became of the schedules, the newest first. */
export function AutomationLog({ log }: { log: readonly AutomationLogEntry[] }) {
  const t = useT();
  return (
    <section className={styles.part}>
      <header>
        <h3>{t('automation.logTitle')}</h3>
      </header>
      {log.length === 0 ? (
        <p className="hint">{t('automation.logEmpty')}</p>
      ) : (
        <ol className={styles.log} aria-label={t('automation.logTitle')}>
          {log
            .slice(-SHOWN)
            .reverse()
            .map(({ at, scheduleId, name, outcome, reason }, place) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: one schedule may have several entries in the same moment
              <li key={`${at} ${scheduleId} ${place}`}>
                <time>{whenText(at, t)}</time>
                <span data-outcome={outcome}>{t(OUTCOME[outcome])}</span>
                <span className={styles.text} data-i18n-skip>
                  {parts(name, reason)}
                </span>
              </li>
            ))}
        </ol>
      )}
    </section>
  );
}
