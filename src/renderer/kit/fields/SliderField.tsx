import { inPercent } from '../texts.ts';
import { useT } from '../useT.ts';
import styles from './FieldRow.module.css';
import { FieldRow } from './FieldRow.tsx';
import { Slider, type SliderProps } from './Slider.tsx';

interface SliderFieldProps extends Omit<SliderProps, 'text'> {
  /** Follows the number at once, as in "40px" or "90°". */
  unit?: string;
}

/** With its value, as the operator's language writes it. */
export function SliderField({ unit = '', ...slider }: SliderFieldProps) {
  const t = useT();
  const text = unit === '%' ? inPercent(slider.value, t) : slider.value.toLocaleString(t.locale) + unit;
  return (
    <FieldRow label={slider.label}>
      <Slider {...slider} text={text} />
      <span className={styles.value} aria-hidden="true">
        {text}
      </span>
    </FieldRow>
  );
}
