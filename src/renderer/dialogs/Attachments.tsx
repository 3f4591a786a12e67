/*
 * Lists the files attached to something, and lets the operator attach, open and remove them. The
 * list belongs to the caller: adding and removing hand a new array to `onChange`, and the rows
 * follow once it comes back as a prop. Only the upload is tracked here, through `useOnce`, which
 * also bars the button while it runs.
 */
import type { Translator } from '../../i18n/translator.ts';
import type { Attachment } from '../../shared/library/serviceItems.ts';
import { Icon } from '../kit/look/Icon.tsx';
import { act } from '../kit/studio.ts';
import { ToolButton } from '../kit/ToolButton.tsx';
import { useLatest } from '../kit/useLatest.ts';
import { useOnce } from '../kit/useOnce.ts';
import { useT } from '../kit/useT.ts';
import styles from './Attachments.module.css';

interface AttachmentsProps {
  /**
   * Never changed in place. A file is removed by the identity of its object, so two entries with
   * equal contents are still told apart.
   */
  attachments: readonly Attachment[];
  onChange: (attachments: Attachment[]) => void;
  /** Nobody is signed in who could attach something. */
  disabled?: boolean;
}

/** The files that the team needs beside what is shown. */
export function Attachments({ attachments, onChange, disabled = false }: AttachmentsProps) {
  const t = useT();
  const { busy: uploading, once } = useOnce();
  // What was typed into the dialog during the upload stays.
  const add = useLatest((attached: Attachment) => onChange([...attachments, attached]));

  const attach = () =>
    once(async () => {
      // May take long, so the result goes through `add`, which builds on the list as it is when
      // the upload ends.
      const attached = await orv.cloud.attach();
      // Without a result the list stays as it is and `onChange` is not called.
      if (attached) add(attached);
    });

  return (
    <div className={styles.files}>
      <div className={styles.head}>
        <span>{t('item.files')}</span>
        <button
          type="button"
          className="button small"
          disabled={disabled || uploading}
          aria-busy={uploading}
          title={t(disabled ? 'item.attachSignIn' : 'item.attachHint')}
          onClick={attach}
        >
          {uploading ? <i className="busy-mark" /> : <Icon name="attach" />}
          {t(uploading ? 'item.uploading' : 'item.attach')}
        </button>
      </div>
      {attachments.length > 0 && (
        <ul>
          {attachments.map((attachment) => (
            <li key={`${attachment.key} ${attachment.url}`} className={styles.file}>
              <button
                type="button"
                className={`cut ${styles.name}`}
                onClick={() => act(() => orv.cloud.openAttachment(attachment.url, attachment.key))}
              >
                {attachment.name}
              </button>
              <span className={styles.size}>{sizeText(t, attachment.size)}</span>
              <ToolButton
                small
                name={t('item.removeFile', { name: attachment.name })}
                onClick={() => onChange(attachments.filter((other) => other !== attachment))}
              >
                ×
              </ToolButton>
            </li>
          ))}
        </ul>
      )}
    </div>
  );
}

/**
 * Counted in powers of two, as the 1024 below is, so both units meet without a gap.
 */
const MB = 2 ** 20;

function sizeText(t: Translator, bytes: number): string {
  // Rounded up, so that a file of 1 byte reads as 1 and not as 0, and one of 1,500 bytes as 2.
  // Exactly one `MB` still falls here and reads as 1024.
  if (bytes <= MB) return t('item.sizeKb', { size: Math.ceil(bytes / 1024) });
  // One decimal, always written, with the decimal mark of the locale: 1,572,864 bytes give 1.5 in
  // English.
  return t('item.sizeMb', { size: (bytes / MB).toLocaleString(t.locale, { minimumFractionDigits: 1, maximumFractionDigits: 1 }) });
}
