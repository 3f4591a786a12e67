/*
 * Edits the fill, outline and corner radius of a shape. Fill and outline share Paint, a check with
 * a colour picker beside it while there is a colour; null stands for having none. Switches and
 * typed figures go out through onChange, picked colours through onBegin and onPick. The width is
 * offered only with an outline, the radius only for a rectangle.
 */
import { Check } from '../../kit/fields/Check.tsx';
import { ColorPicker } from '../../kit/fields/ColorPicker.tsx';
import { useT } from '../../kit/useT.ts';
import type { ElementFieldsProps } from './ElementFieldsProps.ts';
import { heldToBounds } from './elements.ts';
import { Figure } from './Figure.tsx';
import { NEW_FILL } from './newElements.ts';
import styles from './Properties.module.css';

/**
 * What an outline begins with when it is switched on. The width is a minimum there: a shape with
 * width 0 gets 2, one with 6 keeps 6. Switching off leaves the width alone, so it is still there
 * when the outline returns.
 */
const NEW_STROKE = { stroke: '#ffffff', strokeWidth: 2 };

export function ShapeFields({ element, onChange, onBegin, onPick }: ElementFieldsProps<'shape'>) {
  const t = useT();
  const { shape, fill, stroke, strokeWidth, radius } = element;
  return (
    <>
      <Paint
        name={t('slideEditor.fill')}
        colorName={t('slideEditor.fillColour')}
        color={fill}
        onSwitch={(on) => onChange({ ...element, fill: on ? NEW_FILL : null })}
        onBegin={onBegin}
        onPick={(color) => onPick({ ...element, fill: color })}
      />
      <Paint
        name={t('slideEditor.outline')}
        colorName={t('slideEditor.outlineColour')}
        color={stroke}
        onSwitch={(on) =>
          onChange({
            ...element,
            stroke: on ? NEW_STROKE.stroke : null,
            strokeWidth: on ? Math.max(NEW_STROKE.strokeWidth, strokeWidth) : strokeWidth,
          })
        }
        onBegin={onBegin}
        onPick={(color) => onPick({ ...element, stroke: color })}
      />
      <div className={styles.pair}>
        {stroke !== null && (
          <Figure
            label={t('slideEditor.outlineWidth')}
            value={strokeWidth}
            onChange={(typed) => onChange(heldToBounds({ ...element, strokeWidth: typed }))}
          />
        )}
        {shape === 'rect' && (
          <Figure
            label={t('slideEditor.cornerRadius')}
            value={radius}
            onChange={(typed) => onChange(heldToBounds({ ...element, radius: typed }))}
          />
        )}
      </div>
    </>
  );
}

interface PaintProps {
  name: string;
  colorName: string;
  /** Null while there is none. */
  color: string | null;
  /**
   * The caller decides which colour to begin with, as Paint only reports on or off.
   */
  onSwitch: (on: boolean) => void;
  onBegin: () => void;
  onPick: (color: string) => void;
}

/**
 * Keeps no state: the check is on exactly while color is not null, so it changes once the caller
 * has put the new element in place.
 */
const Paint = ({ name, colorName, color, onSwitch, onBegin, onPick }: PaintProps) => (
  <div className={styles.paint}>
    <Check checked={color !== null} onChange={onSwitch}>
      {name}
    </Check>
    {color !== null && <ColorPicker label={colorName} value={color} onBegin={onBegin} onChange={onPick} />}
  </div>
);
