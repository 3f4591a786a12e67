import { Labelled } from '../../kit/fields/Labelled.tsx';
import { NumberField } from '../../kit/fields/NumberField.tsx';

interface FigureProps {
  label: string;
  /** For screen readers, when the label is only a letter. */
  spoken?: string;
  value: number;
  onChange: (value: number) => void;
}

/** In whole numbers; an empty field is a 0. */
export const Figure = ({ label, spoken, value, onChange }: FigureProps) => (
  <Labelled label={label}>
    <NumberField aria-label={spoken} value={String(Math.round(value))} onChange={(typed) => onChange(Number(typed))} />
  </Labelled>
);
