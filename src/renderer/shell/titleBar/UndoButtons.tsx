import { act, useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import styles from './UndoButtons.module.css';

/** Each says what it would take back or do again. */
export function UndoButtons() {
  const t = useT();
  const undo = useStudio(({ state }) => state?.history.undoLabel ?? null);
  const redo = useStudio(({ state }) => state?.history.redoLabel ?? null);
  return (
    <>
      <Step
        sign="↶"
        name={t('titleBar.undo')}
        hint={undo === null ? t('titleBar.nothingToUndo') : t('titleBar.undoHint', { label: undo, key: 'Ctrl+Z' })}
        action={undo === null ? null : () => orv.history.undo()}
      />
      <Step
        sign="↷"
        name={t('titleBar.redo')}
        hint={redo === null ? t('titleBar.nothingToRedo') : t('titleBar.redoHint', { label: redo, key: 'Ctrl+Y' })}
        action={redo === null ? null : () => orv.history.redo()}
      />
      {/* Screen readers speak each edit, also where there is no room to show it. */}
      <span role="status" className={`cut ${styles.last}`}>
        {undo !== null && t('titleBar.lastEdit', { label: undo })}
      </span>
    </>
  );
}

interface StepProps {
  sign: string;
  name: string;
  hint: string;
  /** Null when there is nothing to do. */
  action: (() => Promise<unknown>) | null;
}

function Step({ sign, name, hint, action }: StepProps) {
  return (
    // It keeps the focus when there is nothing left to do.
    <button
      type="button"
      className={`button quiet ${styles.step}`}
      title={hint}
      aria-label={name}
      aria-disabled={action === null}
      onClick={() => action && act(action)}
    >
      {sign}
      <span className="widest">{name}</span>
    </button>
  );
}
