/*
 * Sets how many backups are kept and where, and empties the trash. Settings are written at once,
 * without a save button. Simple changes run through `change` and the two folder buttons through
 * `changeFolder`, and both end in onDone, so that the caller can read the backups again. The trash
 * figures come in as a prop, the rest from the studio state.
 */
import type { BackupListing } from '../../../shared/backup/backups.ts';
import { formatBytes } from '../../../shared/library/formatBytes.ts';
import { Check } from '../../kit/fields/Check.tsx';
import { ask } from '../../kit/modals/questions.ts';
import { act, useStudio } from '../../kit/studio.ts';
import { useOnce } from '../../kit/useOnce.ts';
import { useT } from '../../kit/useT.ts';
import styles from './BackupsDialog.module.css';
import { KeepField } from './KeepField.tsx';

interface BackupSettingsProps {
  /** Null until it is read. */
  trash: BackupListing['trash'] | null;
  /** After each change: it may have deleted backups or files. */
  onDone: () => void;
}

export function BackupSettings({ trash, onDone }: BackupSettingsProps) {
  const t = useT();
  const daily = useStudio(({ state }) => state?.settings['backup.daily']);
  // The folder set by hand, which may be unset, whereas `folder` below is the one in use. The
  // button back to the default folder appears only when this is set.
  const chosenFolder = useStudio(({ state }) => state?.settings['backup.folder']);
  const folder = useStudio(({ state }) => state?.backups.folder);
  // Serves the folder buttons alone: both show as busy while either of them is at work.
  const { busy, once } = useOnce();

  async function change(action: () => Promise<unknown>) {
    // The result of `act` is not looked at, so onDone follows whenever it resolves.
    await act(action);
    onDone();
  }
  /** Whether a folder can be written is tried first, which takes its time on a slow drive. */
  async function changeFolder(action: () => Promise<unknown>) {
    // Unlike in `change`, a falsy answer skips onDone, as there is then no new folder to read.
    if (await once(action)) onDone();
  }

  // Takes the trash as an argument because the prop can be null. The button is disabled both then
  // and at 0 files, so the question is put for at least one file.
  async function emptyTrash({ files, bytes }: BackupListing['trash']) {
    // Names the number and size from the last reading. Without a yes nothing is deleted.
    if (!(await ask(t('backups.emptyTrashConfirm', { count: files, size: formatBytes(bytes, t) })))) return;
    // Goes through `change` so that onDone follows and the figures shown can be brought up to
    // date.
    await change(() => orv.backups.emptyTrash());
  }

  return (
    <section className={`scroll ${styles.settings}`} aria-label={t('backups.settings')}>
      <section>
        <h3>{t('backups.keep')}</h3>
        <Check className={styles.daily} checked={daily} onChange={(checked) => change(() => orv.settings.set('backup.daily', checked))}>
          {t('backups.daily')}
        </Check>
        <KeepField setting="backup.keepDaily" label={t('backups.keepDaily')} onSaved={onDone} />
        <KeepField setting="backup.keepImports" label={t('backups.keepImports')} onSaved={onDone} />
        <KeepField setting="backup.keepManual" label={t('backups.keepManual')} onSaved={onDone} />
        <p className="hint">{t('backups.keepHint')}</p>
      </section>
      <section>
        <h3>{t('backups.where')}</h3>
        <p className={styles.path} data-i18n-skip>
          {folder}
        </p>
        <div className={styles.buttons}>
          <button type="button" className="button" aria-busy={busy} onClick={() => changeFolder(() => orv.backups.chooseFolder())}>
            {t('backups.changeFolder')}
          </button>
          {chosenFolder && (
            <button
              type="button"
              className="button"
              aria-busy={busy}
              onClick={() => changeFolder(() => orv.settings.set('backup.folder', null))}
            >
              {t('backups.defaultFolder')}
            </button>
          )}
        </div>
        <p className="hint">{t('backups.whereHint')}</p>
      </section>
      <section>
        <h3>{t('backups.trash')}</h3>
        <p className="hint">
          {t('backups.trashHint')} {trash && t('backups.trashNow', { count: trash.files, size: formatBytes(trash.bytes, t) })}
        </p>
        <button type="button" className="button" disabled={!trash?.files} onClick={() => trash && emptyTrash(trash)}>
          {t('backups.emptyTrash')}
        </button>
      </section>
    </section>
  );
}
