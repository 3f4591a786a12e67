/*
 * Asks for consent before a backup replaces the library, and lists the consequences. The backup
 * and the current counts come from the dialog, the rest from the studio state, so the question
 * follows a broadcast that starts or stops while it is open. It restores nothing itself: consent
 * goes back through onRestore.
 */
import { useId } from 'react';
import type { BackupCounts, BackupEntry } from '../../../shared/backup/backups.ts';
import { ModalFrame } from '../../kit/modals/ModalFrame.tsx';
import { useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { backupName, changeText, countsText } from './backupWords.ts';
import styles from './RestoreQuestion.module.css';

interface RestoreQuestionProps {
  /**
   * Its counts are compared with those of the open library, and its own library decides whether
   * the last point appears.
   */
  backup: BackupEntry;
  /** What the open library holds; null until that is known. */
  current: BackupCounts | null;
  onRestore: () => void;
  onClose: () => void;
}

/** Says what a restore brings back, what it undoes and what it leaves alone. */
export function RestoreQuestion({ backup, current, onRestore, onClose }: RestoreQuestionProps) {
  const t = useT();
  // Both ids together describe the dialog, so that a screen reader gets the points as well as the
  // heading.
  const heading = useId();
  const points = useId();
  // Without a state this compares undefined with null and is true, so the restore button stays
  // disabled.
  const running = useStudio(({ state }) => state?.backups.running !== null);
  // Either one blocks the restore and shows the hint in the footer.
  const onAir = useStudio(({ state }) => Boolean(state?.broadcast.live || state?.broadcast.recording));
  // Three outcomes matter: false or null in local mode or without a state, which leaves the point
  // out; a name, which is shown; and an empty string for a cloud without an identity, which still
  // shows the point, with general words for the church. Hence the check for a string further down
  // rather than for truth.
  const church = useStudio(({ state }) => state && state.cloud.mode !== 'local' && (state.cloud.identity?.church.name ?? ''));
  const { counts, library } = backup;
  // Null while the current counts are unknown, and then no comparison is shown. An empty string
  // means equal counts. With 9 songs in the backup and 10 now, it reads "1 fewer song".
  const changes = current && changeText(counts, current, t);
  return (
    <ModalFrame
      className={styles.question}
      role="alertdialog"
      aria-label={t('backups.restoreThis')}
      aria-describedby={`${heading} ${points}`}
      onClose={onClose}
    >
      <header>
        <h2 id={heading}>{t('backups.restoreQuestion', { date: backupName(backup, t) })}</h2>
      </header>
      <ul id={points} className={`body scroll ${styles.points}`}>
        <li>
          {t('backups.restoreGoesBack', { counts: countsText(counts, t) })}{' '}
          {current && (changes ? t('backups.restoreCompared', { changes }) : t('backups.restoreSame'))} {t('backups.restoreUndone')}
        </li>
        <li>{t('backups.restoreSafety')}</li>
        <li>{t('backups.restoreRestart')}</li>
        <li>{t('backups.restoreKept')}</li>
        {typeof church === 'string' && <li>{t('backups.restoreCloud', { church: church || t('backups.yourChurch') })}</li>}
        {/* The open library is this computer's own, whose key is empty. */}
        {library?.key && <li>{t('backups.restoreOtherLibrary', { library: library.name })}</li>}
      </ul>
      <footer>
        <span className={styles.stop} role="status">
          {onAir && t('backups.stopFirst')}
        </span>
        <button type="button" className="button large" onClick={onClose}>
          {t('backups.cancel')}
        </button>
        <button type="button" className="button large main" data-autofocus disabled={onAir || running} onClick={onRestore}>
          {t('backups.restoreAndRestart')}
        </button>
      </footer>
    </ModalFrame>
  );
}
