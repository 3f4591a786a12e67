/*
 * Looks for media files that could go, lets the operator pick among them, and deletes the picked
 * ones. A scan fills two lists, files without a record and unused files with one, and a single set
 * of keys tells which of both are chosen. Count, size and the delete button are all derived from
 * the lists and that set at each render. After a deletion the folder is scanned again, so the
 * lists show what is really left.
 */
import { useEffect, useState } from 'react';
import type { CleanupScan } from '../../shared/library/cleanup.ts';
import { formatBytes } from '../../shared/library/formatBytes.ts';
import { Check } from '../kit/fields/Check.tsx';
import { FileName } from '../kit/media/FileName.tsx';
import { Modal } from '../kit/modals/Modal.tsx';
import { ask } from '../kit/modals/questions.ts';
import { useCan } from '../kit/rights.ts';
import { act, notify } from '../kit/studio.ts';
import { useOnce } from '../kit/useOnce.ts';
import { useT } from '../kit/useT.ts';
import styles from './CleanupDialog.module.css';

/** Frees the room that files take which nothing shows. */
export function CleanupDialog({ onClose }: { onClose: () => void }) {
  const t = useT();
  // Holds both the verdict and the reason, which the delete button shows as its title.
  const mayDelete = useCan('library.delete', 'media');
  /** Null while the folder is looked through. */
  const [found, setFound] = useState<CleanupScan | null>(null);
  /** Paths of files without a record, and ids of those with one. */
  const [chosen, choose] = useState<ReadonlySet<string>>(new Set());
  const { busy, once } = useOnce();

  async function scan() {
    // Brings back the scanning text and empties both lists. The count is then 0 whatever is still
    // in `chosen`, which keeps the delete button disabled until the new scan is in.
    setFound(null);
    const scanned = await act(() => orv.cleanup.scan());
    // With no result there is nothing to choose from, so the dialog closes.
    if (!scanned) return onClose();
    // Files without a record start out chosen, unused ones with a record do not: the operator must
    // tick those one by one. Replacing the whole set also drops the keys from the scan before.
    choose(new Set(scanned.orphans.map(({ path }) => path)));
    setFound(scanned);
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when the dialog opens
  useEffect(() => {
    void scan();
  }, []);

  // Path and id both become `key`, so that one set, one filter and one list component serve both
  // kinds.
  const orphans = found?.orphans.map(({ path, ...file }) => ({ ...file, key: path })) ?? [];
  const unused = found?.unused.map(({ id, ...file }) => ({ ...file, key: id })) ?? [];
  // Starts from the files and not from the set, so a key that is in neither list counts for
  // nothing.
  const chosenOf = (files: readonly Listed[]) => files.filter(({ key }) => chosen.has(key));
  const toDelete = chosenOf([...orphans, ...unused]);
  const count = toDelete.length;
  const size = formatBytes(
    toDelete.reduce((sum, { sizeBytes }) => sum + sizeBytes, 0),
    t,
  );

  async function remove() {
    // The question names the same count and size as the footer, and a refusal leaves the choice as
    // it was.
    if (!(await ask(t('cleanup.confirm', { count, size })))) return;
    // The two kinds are sent apart again, since paths and ids mean different things to the
    // receiver.
    const keysOf = (files: readonly Listed[]) => chosenOf(files).map(({ key }) => key);
    const done = await once(async () => {
      // The notice tells what the reply says was removed, which need not equal what was chosen.
      const { removed, bytes } = await orv.cleanup.remove(keysOf(orphans), keysOf(unused));
      notify(t('cleanup.removed', { count: removed, size: formatBytes(bytes, t) }));
    });
    // Skipped when the deletion did not go through, so the lists and the ticks stay for another
    // try.
    if (done) await scan();
  }

  // Takes the key out, then puts it back only if it was not there: from a and b, toggling b leaves
  // a, and toggling c gives a, b and c. It must be a new set, as React ignores a state that is the
  // same object.
  const toggle = (key: string) => choose(new Set([...chosen].filter((other) => other !== key).concat(chosen.has(key) ? [] : key)));
  return (
    <Modal
      title={t('cleanup.title')}
      onClose={onClose}
      footer={
        <>
          <span className={styles.total}>{t('cleanup.recoverable', { count, size })}</span>
          <button type="button" className="button large" data-autofocus onClick={onClose}>
            {t('cleanup.close')}
          </button>
          <button
            type="button"
            className="button large danger"
            disabled={count === 0 || busy || !mayDelete.ok}
            title={mayDelete.why}
            onClick={remove}
          >
            {t(busy ? 'cleanup.deleting' : 'cleanup.deleteSelected')}
          </button>
        </>
      }
    >
      {found ? (
        <>
          <Files
            title={t('cleanup.orphans', { count: orphans.length })}
            hint={t('cleanup.orphansHint')}
            files={orphans}
            chosen={chosen}
            onToggle={toggle}
          />
          <Files
            title={t('cleanup.unused', { count: unused.length })}
            hint={t('cleanup.unusedHint')}
            files={unused}
            chosen={chosen}
            onToggle={toggle}
          />
        </>
      ) : (
        <p>{t('cleanup.scanning')}</p>
      )}
    </Modal>
  );
}

interface Listed {
  /**
   * The path of a file without a record, or the id of one with a record.
   */
  key: string;
  fileName: string;
  sizeBytes: number;
}

interface FilesProps {
  title: string;
  hint: string;
  files: readonly Listed[];
  chosen: ReadonlySet<string>;
  onToggle: (key: string) => void;
}

function Files({ title, hint, files, chosen, onToggle }: FilesProps) {
  const t = useT();
  return (
    <section className={styles.files}>
      <h3>{title}</h3>
      <p className={styles.hint}>{hint}</p>
      {files.length === 0 ? (
        <p>{t('cleanup.none')}</p>
      ) : (
        <ul className="scroll">
          {files.map(({ key, fileName, sizeBytes }) => (
            <li key={key}>
              <Check checked={chosen.has(key)} onChange={() => onToggle(key)}>
                <span className="cut" title={fileName} data-i18n-skip>
                  <FileName name={fileName} />
                </span>
                <span className={styles.size}>{formatBytes(sizeBytes, t)}</span>
              </Check>
            </li>
          ))}
        </ul>
      )}
    </section>
  );
}
