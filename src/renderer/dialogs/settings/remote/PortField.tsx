/*
 * Shows the port as an editable field and stores a new number in the settings. While typing,
 * `keepDigits` strips what is not a digit; on commit, `save` gets the text and answers whether it
 * set a value.
 */
import { CommitField } from '../../../kit/fields/CommitField.tsx';
import { act } from '../../../kit/studio.ts';
import { useT } from '../../../kit/useT.ts';
import { keepDigits } from './keepDigits.ts';
import styles from './RemoteTab.module.css';

/** A port that is refused stays in the field, to be put right. */
export function PortField({ port }: { port: number }) {
  const t = useT();
  async function save(text: string): Promise<boolean> {
    const typed = Number(text);
    // Numbers are compared, not texts: `08080` typed over 8080 counts as unchanged and sends
    // nothing.
    if (typed === port) return false;
    await act(() => orv.settings.set('remote.port', typed));
    return true;
  }
  return (
    <CommitField
      className={`field ${styles.port}`}
      aria-label={t('remotePanel.port')}
      inputMode="numeric"
      value={String(port)}
      onInput={({ currentTarget }) => keepDigits(currentTarget)}
      onCommit={save}
    />
  );
}
