import { NumberField } from '../../kit/fields/NumberField.tsx';
import styles from './TemplateDesigner.module.css';

interface NumberBoxProps {
  label: string;
  value: number;
  least: number;
  most: number;
  step?: number;
  unit?: string;
  onChange: (value: number) => void;
}

/** Tells each number at once, within its bounds; what was typed stays in the field until it is left. */
export function NumberBox({ label, value, least, most, step, unit, onChange }: NumberBoxProps) {
  function read(typed: string) {
    const number = Number(typed);
    if (typed.trim() && Number.isFinite(number)) onChange(Math.min(most, Math.max(least, number)));
  }
  const field = (
    <NumberField
      aria-label={label}
      title={label}
      min={least}
      max={most}
      step={step}
      value={String(Math.round(value * 100) / 100)}
      onChange={read}
    />
  );
  if (!unit) return field;
  return (
    <span className={styles.withUnit}>
      {field}
      {unit}
    </span>
  );
}
