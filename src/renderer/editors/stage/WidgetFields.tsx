/*
 * Shows the settings of a stage layout: the background at all times, and text size, colour and
 * alignment once a widget is chosen. It keeps no values itself. Each control builds a new
 * definition from the one it was given and passes it to onChange, and the parent's next render
 * brings the new values back.
 */
import { STAGE_WIDGET_KEYS, type StageLayoutDef, type StageWidget } from '../../../shared/library/stageLayouts.ts';
import { ColorPicker } from '../../kit/fields/ColorPicker.tsx';
import { FieldRow } from '../../kit/fields/FieldRow.tsx';
import { Labelled } from '../../kit/fields/Labelled.tsx';
import { Radios } from '../../kit/fields/Radios.tsx';
import { Slider } from '../../kit/fields/Slider.tsx';
import { inPercent } from '../../kit/texts.ts';
import { useT } from '../../kit/useT.ts';
import styles from './WidgetFields.module.css';
import { withWidget } from './widgets.ts';

interface WidgetFieldsProps {
  def: StageLayoutDef;
  /**
   * Has to be a widget of def, because changes are written to it by its id.
   */
  selected: StageWidget | undefined;
  onChange: (def: StageLayoutDef) => void;
  /** Takes the chosen widget away. */
  onRemove: () => void;
}

/**
 * The labels are translation keys. With "as const" the values stay literal types, so that a picked
 * side fits the widget's align.
 */
const SIDES = [
  { value: 'left', label: 'stageEditor.left' },
  { value: 'center', label: 'stageEditor.center' },
  { value: 'right', label: 'stageEditor.right' },
] as const;

/** What can be set of the whole screen and of the chosen widget. */
export function WidgetFields({ def, selected, onChange, onRemove }: WidgetFieldsProps) {
  const t = useT();
  const part = (percent: number) => inPercent(percent, t);
  // Merges the changes into the chosen widget and leaves the rest of the layout as it is: {
  // fontSize: 6 } keeps its colour, place and alignment. Without a chosen widget nothing is
  // reported.
  const set = (changes: Partial<StageWidget>) => selected && onChange(withWidget(def, selected.id, changes));
  // Made before the early return, because it is shown with and without a chosen widget.
  const background = (
    <FieldRow label={t('stageEditor.background')}>
      <ColorPicker
        label={t('stageEditor.backgroundColour')}
        value={def.background}
        onChange={(color) => onChange({ ...def, background: color })}
      />
    </FieldRow>
  );
  // From here on selected is certain to be there, which the destructuring below relies on.
  if (!selected)
    return (
      <>
        {background}
        <p className="hint">{t('stageEditor.pickHint')}</p>
      </>
    );

  // Place and size are only shown here, as text. They change by dragging or by keys.
  const { kind, fontSize, color, align, x, y, w, h } = selected;
  const name = t(STAGE_WIDGET_KEYS[kind]);
  return (
    <>
      {background}
      <fieldset className={styles.widget} aria-label={t('stageEditor.widgetSettings', { widget: name })}>
        <h3>{name}</h3>
        <Labelled label={t('stageEditor.textSizeOf', { size: part(fontSize) })}>
          <Slider
            label={t('stageEditor.textSize')}
            value={fontSize}
            least={1}
            most={20}
            step={0.5}
            text={part(fontSize)}
            onChange={(size) => set({ fontSize: size })}
          />
        </Labelled>
        <FieldRow label={t('stageEditor.colour')}>
          <ColorPicker label={t('stageEditor.widgetColour')} value={color} onChange={(picked) => set({ color: picked })} />
        </FieldRow>
        <div className="labelled">
          <span>{t('stageEditor.align')}</span>
          <Radios label={t('stageEditor.align')} value={align} options={SIDES} onChange={(side) => set({ align: side })} />
        </div>
        <p className="hint">{`${part(x)}, ${part(y)} · ${part(w)} × ${part(h)}`}</p>
        <button type="button" className="button" onClick={onRemove}>
          {t('stageEditor.removeWidget')}
        </button>
      </fieldset>
    </>
  );
}
