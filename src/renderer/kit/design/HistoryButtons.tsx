import { LOCAL_KEYS } from '../../../shared/app/localKeys.ts';
import { ToolButton } from '../ToolButton.tsx';
import { useT } from '../useT.ts';

interface HistoryButtonsProps {
  canUndo: boolean;
  canRedo: boolean;
  undo: () => void;
  redo: () => void;
}

const [undoKey, redoKey] = LOCAL_KEYS.editorUndo.keys;

/** Of an editor that takes back its own changes. They keep the focus when there is nothing left to do. */
export function HistoryButtons({ canUndo, canRedo, undo, redo }: HistoryButtonsProps) {
  const t = useT();
  const steps = [
    { sign: '↶', name: t('pictureEditor.undo'), hint: t('pictureEditor.undoHint', { key: undoKey }), can: canUndo, step: undo },
    { sign: '↷', name: t('pictureEditor.redo'), hint: t('pictureEditor.redoHint', { key: redoKey }), can: canRedo, step: redo },
  ];
  return steps.map(({ sign, name, hint, can, step }) => (
    <ToolButton key={sign} name={name} title={hint} aria-disabled={!can} onClick={step}>
      {sign}
    </ToolButton>
  ));
}
