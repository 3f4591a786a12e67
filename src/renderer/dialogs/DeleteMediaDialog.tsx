/*
 * Asks before media files are deleted, and tells where they are in use. The outer component loads
 * the files and their usage first, and the question appears only when both are there. It then
 * works on the files that were found and not on the ids that were asked for, so the names, the
 * count and the deletion all agree.
 */
import type { MediaItem, MediaUsage } from '../../shared/library/media.ts';
import { Modal } from '../kit/modals/Modal.tsx';
import { notify } from '../kit/studio.ts';
import { useLoaded } from '../kit/useLoaded.ts';
import { useOnce } from '../kit/useOnce.ts';
import { useT } from '../kit/useT.ts';
import styles from './DeleteMediaDialog.module.css';

interface DeleteMediaDialogProps {
  ids: readonly string[];
  onClose: () => void;
}

/** Says what would lack the files before they leave the library. */
export function DeleteMediaDialog({ ids, onClose }: DeleteMediaDialogProps) {
  const found = useLoaded(() => findFiles(ids), onClose);
  // Nothing is drawn until the files are loaded, so the question never appears with its warnings
  // still to come.
  return found && <Deletion {...found} onClose={onClose} />;
}

interface FoundFiles {
  files: MediaItem[];
  usage: MediaUsage;
}

async function findFiles(ids: readonly string[]): Promise<FoundFiles | undefined> {
  // Neither answer needs the other, so both are fetched at once. The ids are copied because the
  // prop is read-only.
  const [files, usage] = await Promise.all([orv.media.get([...ids]), orv.media.usage([...ids])]);
  // When no file is left for the ids there is nothing to ask about. If only some are gone, the
  // rest go on.
  return files.length > 0 ? { files, usage } : undefined;
}

function Deletion({ files, usage, onClose }: FoundFiles & { onClose: () => void }) {
  const t = useT();
  const { busy, once } = useOnce();
  // Three ids of which one has no file any more give 2 here, and the title and the notice say 2 as
  // well.
  const count = files.length;
  const { items, services, themes, presentations, logo } = usage;

  async function remove() {
    // A deletion that did not go through leaves the dialog open, without the notice.
    if (!(await once(() => orv.media.removeMany(files.map(({ id }) => id))))) return;
    notify(t('mediaPane.filesRemoved', { count }));
    onClose();
  }

  // A single file is named in the title, so the list of names is drawn only from two files on.
  return (
    <Modal
      title={count > 1 ? t('workspace.deleteMediaAskMany', { count }) : t('workspace.deleteMediaAsk', { name: files[0]?.fileName ?? '' })}
      size="sm"
      onClose={onClose}
      footer={
        <>
          <span />
          <button type="button" className="button large" data-autofocus onClick={onClose}>
            {t('common.cancel')}
          </button>
          <button type="button" className="button large danger" aria-busy={busy} onClick={remove}>
            {t('common.delete')}
          </button>
        </>
      }
    >
      {count > 1 && (
        <ul className={styles.files}>
          {files.map(({ id, fileName }) => (
            <li key={id} data-i18n-skip>
              {fileName}
            </li>
          ))}
        </ul>
      )}
      {items > 0 ? (
        <p className={styles.warning}>{t('workspace.usedInServices', { count: items, services: services.join(', ') })}</p>
      ) : (
        <p>{t('workspace.usedNowhere')}</p>
      )}
      {themes + presentations > 0 && <p className={styles.warning}>{t('workspace.usedInThemes')}</p>}
      {logo && <p className={styles.warning}>{t('workspace.usedAsLogo')}</p>}
      <p className={styles.quiet}>{t('workspace.deleteUndo')}</p>
    </Modal>
  );
}
