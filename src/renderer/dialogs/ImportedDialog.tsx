import type { PlainKey } from '../../i18n/keys.ts';
import { Modal } from '../kit/modals/Modal.tsx';
import { useT } from '../kit/useT.ts';
import styles from './ImportedDialog.module.css';

interface ImportedDialogProps {
  title: PlainKey;
  /** The names of what came in, and what there is to know of it. */
  result: { items: readonly string[]; warnings: readonly string[] };
  onClose: () => void;
}

/** What an import brought in, when it left something out. */
export function ImportedDialog({ title, result: { items, warnings }, onClose }: ImportedDialogProps) {
  const t = useT();
  const ok = (
    <button type="button" className={`button large main ${styles.ok}`} data-autofocus onClick={onClose}>
      {t('imported.ok')}
    </button>
  );
  return (
    <Modal title={t(title)} onClose={onClose} footer={ok}>
      {items.length > 0 && (
        <section>
          <h3>{t('imported.items', { count: items.length })}</h3>
          <ul className={styles.items} data-i18n-skip>
            {items.map((item, index) => line(item, index))}
          </ul>
        </section>
      )}
      {warnings.length > 0 && (
        <section>
          <h3>{t('imported.notes', { count: warnings.length })}</h3>
          <ul className={styles.notes}>{warnings.map((warning, index) => line(warning, index))}</ul>
        </section>
      )}
    </Modal>
  );
}

/** Two may say the same. */
const line = (text: string, index: number) => <li key={`${index} ${text}`}>{text}</li>;
