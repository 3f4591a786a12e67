import { MAX_THEME_NAME } from '../../../shared/library/themes.ts';
import { Labelled } from '../../kit/fields/Labelled.tsx';

interface NameFieldProps {
  label: string;
  /** For screen readers: the name of what. */
  spoken: string;
  value: string;
  onChange: (name: string) => void;
}

/** Has the focus when its editor opens. */
export const NameField = ({ label, spoken, value, onChange }: NameFieldProps) => (
  <Labelled label={label}>
    <input
      className="field"
      data-autofocus
      aria-label={spoken}
      maxLength={MAX_THEME_NAME}
      value={value}
      onChange={({ target }) => onChange(target.value)}
    />
  </Labelled>
);
