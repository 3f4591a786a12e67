interface ChoiceProps {
  /** For screen readers, when it says more than the words over the control. */
  label?: string;
  value: string;
  options: readonly (readonly [value: string, text: string])[];
  onChange: (value: string) => void;
}

/** One of a list. What was chosen before it left the list stays until the operator takes something else. */
export const Choice = ({ label, value, options, onChange }: ChoiceProps) => (
  <select className="field" aria-label={label} value={value} onChange={({ target }) => onChange(target.value)}>
    {options.every(([option]) => option !== value) && <option value={value}>{value}</option>}
    {options.map(([option, text]) => (
      <option key={option} value={option}>
        {text}
      </option>
    ))}
  </select>
);
