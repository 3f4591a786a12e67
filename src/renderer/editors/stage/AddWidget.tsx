/*
 * Draws one button per entry of STAGE_WIDGET_KINDS and reports the kind of the one that is
 * clicked. It holds no state: the parent counts the widgets, and makes and selects the new one.
 */
import { MOST_WIDGETS, STAGE_WIDGET_KEYS, STAGE_WIDGET_KINDS, type StageWidgetKind } from '../../../shared/library/stageLayouts.ts';
import { useT } from '../../kit/useT.ts';
import styles from './AddWidget.module.css';

interface AddWidgetProps {
  /** The layout has as many widgets as it can hold. */
  full: boolean;
  /**
   * Not called while full is true, since the buttons are disabled then.
   */
  onAdd: (kind: StageWidgetKind) => void;
}

/** A button for each kind of widget. */
export function AddWidget({ full, onAdd }: AddWidgetProps) {
  const t = useT();
  return (
    <fieldset className={styles.add}>
      <legend>{t('stageEditor.add')}</legend>
      {STAGE_WIDGET_KINDS.map((kind) => {
        // Serves twice: as the text on the button and inside its longer spoken label.
        const widget = t(STAGE_WIDGET_KEYS[kind]);
        return (
          <button
            key={kind}
            type="button"
            className="button small"
            aria-label={t('stageEditor.addWidget', { widget })}
            title={full ? t('stageEditor.mostWidgets', { most: MOST_WIDGETS }) : undefined}
            disabled={full}
            onClick={() => onAdd(kind)}
          >
            {widget}
          </button>
        );
      })}
    </fieldset>
  );
}
