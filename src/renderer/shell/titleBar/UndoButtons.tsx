import { COMMANDS } from '../../../shared/app/commands.ts';
import { useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { runCommand } from '../runCommand.ts';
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
        hint={undo === null ? t('titleBar.nothingToUndo') : t('titleBar.undoHint', { label: undo, key: COMMANDS.undo.keys[0] })}
        command={undo === null ? null : 'undo'}
      />
      <Step
        sign="↷"
        name={t('titleBar.redo')}
        hint={redo === null ? t('titleBar.nothingToRedo') : t('titleBar.redoHint', { label: redo, key: COMMANDS.redo.keys[0] })}
        command={redo === null ? null : 'redo'}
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
  command: 'undo' | 'redo' | null;
}

function Step({ sign, name, hint, command }: StepProps) {
  return (
    // It keeps the focus when there is nothing left to do.
    <button
      type="button"
      className={`button quiet ${styles.step}`}
      title={hint}
      aria-label={name}
      aria-disabled={command === null}
      onClick={() => command && runCommand(command)}
    >
      {sign}
      <span className="widest">{name}</span>
    </button>
  );
}
