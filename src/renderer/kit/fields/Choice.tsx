interface Option<Value> {
  value: Value;
  text: string;
  /** The text is a name that somebody gave. */
  named?: boolean;
  disabled?: boolean;
}

interface ChoiceProps<Value> {
  /** For screen readers, when it says more than the words over the control. */
  label?: string;
  value: Value;
  options: readonly Option<NoInfer<Value>>[];
  onChoose: (value: Value) => void;
  /** Said more fully than by the label. */
  hint?: string;
  disabled?: boolean;
  className?: string;
}

const UNLISTED = -1;

/** A drop-down list of any values. What was chosen before it left the list stays until the operator takes something else. */
export function Choice<Value>({ label, value, options, onChoose, hint, disabled, className = '' }: ChoiceProps<Value>) {
  const chosen = options.findIndex((option) => option.value === value);
  function choose(index: number) {
    const option = options[index];
    if (option) onChoose(option.value);
  }
  return (
    <select
      className={`field ${className}`}
      aria-label={label}
      aria-description={hint}
      title={hint}
      disabled={disabled}
      value={chosen}
      onChange={({ target }) => choose(Number(target.value))}
    >
      {chosen === UNLISTED && <option value={UNLISTED}>{String(value ?? '')}</option>}
      {options.map(({ text, named, disabled: off }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: an option is its place
        <option key={index} value={index} disabled={off} data-i18n-skip={named}>
          {text}
        </option>
      ))}
    </select>
  );
}
