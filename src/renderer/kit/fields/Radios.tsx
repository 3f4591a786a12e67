import type { PlainKey } from '../../../i18n/keys.ts';
import { useT } from '../useT.ts';
import { radioKeys } from './radioKeys.ts';

interface RadiosProps<Value> {
  label: string;
  value: Value;
  options: readonly { value: Value; label: PlainKey; hint?: PlainKey }[];
  onChange: (value: Value) => void;
}

/** One of a few, all of them in sight. */
export function Radios<Value>({ label, value, options, onChange }: RadiosProps<Value>) {
  const t = useT();
  const values = options.map((option) => option.value);
  return (
    <div className="choice" role="radiogroup" aria-label={label} onKeyDown={(event) => radioKeys(event, values, value, onChange)}>
      {options.map((option) => (
        // biome-ignore lint/a11y/useSemanticElements: the group moves its own focus
        <button
          key={option.label}
          type="button"
          role="radio"
          aria-checked={option.value === value}
          tabIndex={option.value === value ? 0 : -1}
          title={option.hint && t(option.hint)}
          onClick={() => onChange(option.value)}
        >
          {t(option.label)}
        </button>
      ))}
    </div>
  );
}
