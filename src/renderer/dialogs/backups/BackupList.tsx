/*
 * Shows the folder of the backups and a row for each, with buttons to restore and delete. It reads
 * and changes no backup itself: the entries come in as props, and a click passes the entry to the
 * caller. The folder and whether something is running come from the studio state, and BackupList
 * hands the latter to the rows so that they lock together.
 */
import type { BackupEntry } from '../../../shared/backup/backups.ts';
import { formatBytes } from '../../../shared/library/formatBytes.ts';
import { useStudio } from '../../kit/studio.ts';
import { ToolButton } from '../../kit/ToolButton.tsx';
import { parts } from '../../kit/texts.ts';
import { useT } from '../../kit/useT.ts';
import styles from './BackupsDialog.module.css';
import { backupKind, backupName, countsText, unbroken } from './backupWords.ts';

interface BackupListProps {
  /** The newest first; null until they are read. */
  backups: readonly BackupEntry[] | null;
  /** Why they cannot be read. */
  problem: string | null;
  /**
   * Called straight from the click. Asking whether it is meant is left to the caller.
   */
  onRestore: (backup: BackupEntry) => void;
  onRemove: (backup: BackupEntry) => void;
}

export function BackupList({ backups, problem, onRestore, onRemove }: BackupListProps) {
  const t = useT();
  const folder = useStudio(({ state }) => state?.backups.folder);
  // Without a state this compares undefined with null and is true, so the buttons stay locked
  // until it is known that nothing runs.
  const running = useStudio(({ state }) => state?.backups.running !== null);
  // The reading notice needs both no problem and no list, so a failed read shows its reason
  // instead of waiting for ever. An empty list is an answer of its own and gets its own text. A
  // problem does not hide a list that is there.
  return (
    <section className={styles.list}>
      <p className={styles.quiet}>
        {t('backups.intro')}{' '}
        <span className={styles.path} data-i18n-skip>
          {folder}
        </span>
      </p>
      {problem !== null && <p className={styles.warning}>{problem}</p>}
      {problem === null && !backups && <p role="status">{t('backups.reading')}</p>}
      {backups?.length === 0 && <p>{t('backups.empty')}</p>}
      {backups && backups.length > 0 && (
        <ul className="scroll" aria-label={t('backups.list')}>
          {backups.map((backup) => (
            <Row key={backup.id} backup={backup} running={running} onRestore={onRestore} onRemove={onRemove} />
          ))}
        </ul>
      )}
    </section>
  );
}

/**
 * Picked from the list's props, so the handlers of a row keep the same types.
 */
interface RowProps extends Pick<BackupListProps, 'onRestore' | 'onRemove'> {
  backup: BackupEntry;
  /** Something is done to the backups that neither a restore nor a deletion may disturb. */
  running: boolean;
}

function Row({ backup, running, onRestore, onRemove }: RowProps) {
  const t = useT();
  // This problem belongs to the one backup, unlike the list's. It takes the place of the counts
  // and blocks restoring, but the backup can still be deleted. Of schemaVersion the row shows the
  // first four characters after a "v", and the hint the whole. The library's name appears if the
  // library has a key.
  const { problem, counts, sizeBytes, appVersion, schemaVersion, library } = backup;
  // Also goes into the labels of both buttons, which would otherwise sound the same in each row to
  // a screen reader.
  const date = backupName(backup, t);
  return (
    <li className="row">
      <div className="what">
        <div className={styles.heading} data-damaged={problem !== null}>
          <span className="title">{date}</span>
          <span className={styles.quiet}>{backupKind(backup, t)}</span>
        </div>
        {problem === null ? (
          <div className="hint" title={t('backups.versionHint', { app: appVersion, schema: schemaVersion })}>
            {parts(
              countsText(counts, t),
              unbroken(formatBytes(sizeBytes, t)),
              `v${schemaVersion.slice(0, 4)}`,
              library?.key && library.name,
            )}
          </div>
        ) : (
          <div className={styles.warning}>{problem}</div>
        )}
      </div>
      <button
        type="button"
        className="button small"
        aria-label={t('backups.restoreLabel', { date })}
        disabled={problem !== null || running}
        onClick={() => onRestore(backup)}
      >
        {t('backups.restore')}
      </button>
      <ToolButton
        small
        title={t('backups.deleteHint')}
        name={t('backups.deleteLabel', { date })}
        disabled={running}
        onClick={() => onRemove(backup)}
      >
        ✕
      </ToolButton>
    </li>
  );
}
