import { hexAlpha, withAlpha } from '../design/colors.ts';
import { useT } from '../useT.ts';
import { ColorPicker } from './ColorPicker.tsx';
import { FieldRow } from './FieldRow.tsx';
import { Slider } from './Slider.tsx';

interface ColorFieldProps {
  label: string;
  /** "#rrggbb" or "#rrggbbaa". */
  value: string;
  /** Without it, the colour keeps the opacity that it has. */
  opacity?: boolean;
  onChange: (color: string) => void;
  /** Before the first colour of a pick, or the first opacity: an undo step begins. */
  onBegin?: () => void;
}

export function ColorField({ label, value, opacity: choosesOpacity = false, onChange, onBegin }: ColorFieldProps) {
  const t = useT();
  const { color, opacity } = hexAlpha(value);
  return (
    <FieldRow label={label}>
      <ColorPicker label={label} value={color} onBegin={onBegin} onChange={(picked) => onChange(withAlpha(picked, opacity))} />
      {choosesOpacity && (
        <Slider
          label={t('designer.opacityOf', { label })}
          title={t('designer.opacityOf', { label })}
          value={opacity}
          most={1}
          step={0.05}
          text={opacity.toLocaleString(t.locale, { style: 'percent' })}
          onBegin={onBegin}
          onChange={(chosen) => onChange(withAlpha(color, chosen))}
        />
      )}
    </FieldRow>
  );
}
