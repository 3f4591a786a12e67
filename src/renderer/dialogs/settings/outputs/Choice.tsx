interface Option<Value> {
  value: Value;
  text: string;
  /** The text is a name that somebody gave. */
  named?: boolean;
}

interface ChoiceProps<Value> {
  label: string;
  value: Value;
  options: readonly Option<Value>[];
  onChoose: (value: Value) => void;
  /** Said more fully than by the label. */
  hint?: string;
}

/** A drop-down list of any values. */
export function Choice<Value>({ label, value, options, onChoose, hint }: ChoiceProps<Value>) {
  function choose(index: number) {
    const option = options[index];
    if (option) onChoose(option.value);
  }
  return (
    <select
      className="field"
      aria-label={label}
      aria-description={hint}
      title={hint}
      value={options.findIndex((option) => option.value === value)}
      onChange={({ target }) => choose(Number(target.value))}
    >
      {options.map(({ text, named }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: an option is its place
        <option key={index} value={index} data-i18n-skip={named}>
          {text}
        </option>
      ))}
    </select>
  );
}
