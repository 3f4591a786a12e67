import { BACKUP_KEEP_LIMITS } from '../../../shared/backup/keepLimits.ts';
import { CommitField } from '../../kit/fields/CommitField.tsx';
import { actOk, useStudio } from '../../kit/studio.ts';
import styles from './BackupsDialog.module.css';

interface KeepFieldProps {
  setting: keyof typeof BACKUP_KEEP_LIMITS;
  label: string;
  onSaved: () => void;
}

/** How many backups of a kind are kept. A lower number deletes the others at once, so nothing is saved while it is still being typed. */
export function KeepField({ setting, label, onSaved }: KeepFieldProps) {
  const stored = useStudio(({ state }) => state?.settings[setting]);
  const { min, max } = BACKUP_KEEP_LIMITS[setting];

  async function save(text: string): Promise<boolean> {
    const count = Number(text);
    if (!Number.isInteger(count) || count < min || count > max || count === stored) return false;
    const saved = await actOk(() => orv.settings.set(setting, count));
    if (saved) onSaved();
    return saved;
  }
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: the field is its input
    <label className={styles.keep}>
      <span>{label}</span>
      <CommitField className="field" type="number" min={min} max={max} required value={String(stored)} onCommit={save} />
    </label>
  );
}
