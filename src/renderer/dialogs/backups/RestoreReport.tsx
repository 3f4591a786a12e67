/*
 * Reports how the last restore ended, driven wholly by the report in the studio state. Success and
 * failure share one modal: an error of null leads to the details in Restored, anything else is
 * shown as the text of the failure. Dismissing goes through the backend, and the modal disappears
 * once the state no longer holds a report.
 */
import type { RestoreReport as Report } from '../../../shared/backup/backups.ts';
import { Modal } from '../../kit/modals/Modal.tsx';
import { act, useStudio } from '../../kit/studio.ts';
import { backupDate } from '../../kit/times.ts';
import { useT } from '../../kit/useT.ts';
import { countsText } from './backupWords.ts';
import styles from './RestoreReport.module.css';

/** What became of the restore that the program started with, over whatever else is open, until the operator has read it. */
export function RestoreReport() {
  const t = useT();
  const report = useStudio(({ state }) => state?.backups.restored);
  // Nothing to report is the usual case, so the component can stay mounted.
  if (!report) return null;

  // Closing the modal and pressing the button do the same. No local flag hides it, so it stays
  // open if the dismissal fails.
  const dismiss = () => act(() => orv.backups.dismissReport());
  return (
    <Modal
      title={t(report.error === null ? 'backups.reportDone' : 'backups.reportFailed')}
      size="sm"
      onClose={dismiss}
      footer={
        <>
          <span />
          <button type="button" className="button large main" data-autofocus onClick={dismiss}>
            {t('backups.ok')}
          </button>
        </>
      }
    >
      {report.error === null ? <Restored report={report} /> : <p className={styles.warning}>{report.error}</p>}
    </Modal>
  );
}

/**
 * Drawn only for a report without an error.
 */
function Restored({ report }: { report: Report }) {
  const t = useT();
  const { createdAt, counts, recovered, missingMedia, safetyId } = report;
  // The examples may be fewer than the count. With 12 files missing and 5 names given, the list
  // ends with a line for the other 7.
  const { count, examples } = missingMedia;
  return (
    <>
      <p>{t('backups.reportAsOf', { date: backupDate(t.locale, createdAt), counts: countsText(counts, t) })}</p>
      {recovered > 0 && <p>{t('backups.recovered', { count: recovered })}</p>}
      {count > 0 ? (
        <div>
          <p className={styles.warning}>{t('backups.missing', { count })}</p>
          <ul className={styles.missing}>
            {examples.map((name, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: two files may have the same name
              <li key={index} data-i18n-skip>
                {name}
              </li>
            ))}
            {count > examples.length && <li>{t('backups.andMore', { count: count - examples.length })}</li>}
          </ul>
        </div>
      ) : (
        <p>{t('backups.allInPlace')}</p>
      )}
      {safetyId !== null && <p className={styles.quiet}>{t('backups.undoHint')}</p>}
    </>
  );
}
