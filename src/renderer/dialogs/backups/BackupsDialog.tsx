/*
 * Shows the backups dialog and runs its actions. Status comes from the studio state, while the
 * entries come from useListing, which has to be told to read again after an action here. Choosing
 * an entry opens RestoreQuestion on top of the dialog; agreeing there swaps the whole view for
 * Restarting. Only a restore that fails brings the dialog back.
 */
import { useState } from 'react';
import type { BackupEntry } from '../../../shared/backup/backups.ts';
import { leaveField, noFieldOpen } from '../../kit/fields/openField.ts';
import { Modal } from '../../kit/modals/Modal.tsx';
import { ask } from '../../kit/modals/questions.ts';
import { act, actOk, notify, useStudio } from '../../kit/studio.ts';
import { backupDate } from '../../kit/times.ts';
import { useT } from '../../kit/useT.ts';
import { BackupList } from './BackupList.tsx';
import { BackupSettings } from './BackupSettings.tsx';
import styles from './BackupsDialog.module.css';
import { backupName, countsText } from './backupWords.ts';
import { Restarting } from './Restarting.tsx';
import { RestoreQuestion } from './RestoreQuestion.tsx';
import { useListing } from './useListing.ts';

/** The copies of the library: makes, restores and deletes them, and says how many are kept, and where. */
export function BackupsDialog({ onClose }: { onClose: () => void }) {
  const t = useT();
  // Undefined as long as there is no state, in which case nothing is drawn.
  const status = useStudio(({ state }) => state?.backups);
  const { listing, problem, readAgain } = useListing();
  /** The one that the operator is asked about. */
  const [chosen, choose] = useState<BackupEntry | null>(null);
  // Set from the operator's consent on, before the status can say that a restore is running.
  const [restarting, setRestarting] = useState(false);
  // Stays below the hooks: React needs them to run in the same order on every render.
  if (!status) return null;
  const { running, lastAt, lastError } = status;

  async function backUp() {
    // A result that is empty brings no notice, but the list is read again either way.
    const backup = await act(() => orv.backups.backUp());
    if (backup) notify(t('backups.backedUp', { counts: countsText(backup.counts, t) }));
    readAgain();
  }

  async function remove(backup: BackupEntry) {
    // The question comes first, and a refusal leaves both the backup and the list untouched.
    if (!(await ask(t('backups.deleteConfirm', { date: backupName(backup, t) })))) return;
    await act(() => orv.backups.remove(backup.id));
    // A deletion need not change the folder, the last time or what is running, which is all that
    // useListing watches by itself.
    readAgain();
  }

  async function restore({ id }: BackupEntry) {
    // Clears the question first, so that after a failure the dialog returns without it.
    choose(null);
    setRestarting(true);
    // The program then starts again; until it does, nothing that is done here would last.
    if (await actOk(() => orv.backups.restore(id))) return;
    // Reached only when the restore did not go through. The list may have changed meanwhile, so it
    // is read afresh.
    setRestarting(false);
    readAgain();
  }

  function close() {
    // The field is left while the dialog is still mounted, before the parent is told to take it
    // away.
    leaveField();
    onClose();
  }

  if (restarting) return <Restarting />;
  return (
    <>
      <Modal
        title={t('backups.title')}
        size="lg"
        escapeCloses={noFieldOpen}
        onClose={close}
        footer={
          <>
            <div className={styles.last}>
              <p>{lastAt ? t('backups.last', { date: backupDate(t.locale, lastAt) }) : t('backups.none')}</p>
              {lastError && <p className={styles.warning}>{lastError}</p>}
            </div>
            <button type="button" className="button large" onClick={() => act(() => orv.backups.openFolder())}>
              {t('backups.openFolder')}
            </button>
            <button type="button" className="button large main" data-autofocus disabled={running !== null} onClick={backUp}>
              {t(running === 'backup' ? 'backups.backingUp' : 'backups.backUpNow')}
            </button>
          </>
        }
      >
        <div className={styles.halves}>
          <BackupList backups={listing?.backups ?? null} problem={problem} onRestore={choose} onRemove={remove} />
          <BackupSettings trash={listing?.trash ?? null} onDone={readAgain} />
        </div>
      </Modal>
      {chosen && (
        <RestoreQuestion
          backup={chosen}
          current={listing?.current ?? null}
          onRestore={() => restore(chosen)}
          onClose={() => choose(null)}
        />
      )}
    </>
  );
}
