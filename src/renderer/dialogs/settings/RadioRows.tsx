import { radioKeys } from '../../kit/fields/radioKeys.ts';
import styles from './RadioRows.module.css';

interface RadioRow<Value> {
  value: Value;
  label: string;
  hint?: string;
  /** Of a label that reads the same whatever language the studio speaks. */
  lang?: string;
}

interface RadioRowsProps<Value> {
  label: string;
  value: Value;
  rows: readonly RadioRow<Value>[];
  onChoose: (value: Value) => void;
}

/** One of a few, below each other, with room for a hint. */
export function RadioRows<Value extends string>({ label, value: chosen, rows, onChoose }: RadioRowsProps<Value>) {
  const values = rows.map(({ value }) => value);
  return (
    <div
      className={styles.rows}
      role="radiogroup"
      aria-label={label}
      onKeyDown={(event) => radioKeys(event, values, values.indexOf(chosen), onChoose)}
    >
      {rows.map(({ value, label: name, hint, lang }) => (
        // biome-ignore lint/a11y/useSemanticElements: the group moves its own focus
        <button
          key={value}
          type="button"
          role="radio"
          className={styles.row}
          aria-checked={value === chosen}
          tabIndex={value === chosen ? 0 : -1}
          onClick={() => onChoose(value)}
        >
          <b lang={lang} data-i18n-skip={lang !== undefined || undefined}>
            {name}
          </b>
          {hint && <span className="hint">{hint}</span>}
        </button>
      ))}
    </div>
  );
}
