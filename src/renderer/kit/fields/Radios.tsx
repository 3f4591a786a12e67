import type { PlainKey } from '../../../i18n/keys.ts';
import { useT } from '../useT.ts';
import { radioKeys } from './radioKeys.ts';

interface RadiosProps<Value> {
  label: string;
  /** Null, or another value that is none of the options, while none is chosen. */
  value: NoInfer<Value> | null;
  options: readonly { value: Value; label: PlainKey; hint?: PlainKey }[];
  onChange: (value: Value) => void;
  /** Where the keyboard begins while none is chosen. */
  start?: NoInfer<Value>;
  className?: string | undefined;
}

/** One of a few, all of them in sight. */
export function Radios<Value>({ label, value, options, onChange, start, className = '' }: RadiosProps<Value>) {
  const t = useT();
  const values = options.map((option) => option.value);
  const chosen = options.findIndex((option) => option.value === value);
  const current = Math.max(0, chosen === -1 ? options.findIndex((option) => option.value === start) : chosen);
  return (
    <div
      className={`choice ${className}`}
      role="radiogroup"
      aria-label={label}
      onKeyDown={(event) => radioKeys(event, values, current, onChange)}
    >
      {options.map((option, index) => (
        // biome-ignore lint/a11y/useSemanticElements: the group moves its own focus
        <button
          key={option.label}
          type="button"
          role="radio"
          aria-checked={index === chosen}
          tabIndex={index === current ? 0 : -1}
          title={option.hint && t(option.hint)}
          onClick={() => onChange(option.value)}
        >
          {t(option.label)}
        </button>
      ))}
    </div>
  );
}
