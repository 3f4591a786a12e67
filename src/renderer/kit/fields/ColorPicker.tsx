import styles from './ColorPicker.module.css';
import { usePick } from './usePick.ts';

interface ColorPickerProps {
  /** For screen readers. */
  label: string;
  /** Shown without its opacity. */
  value: string;
  /** "#rrggbb", at each movement of the pointer. */
  onChange: (color: string) => void;
  /** Before the first colour of a pick: an undo step begins. */
  onBegin?: (() => void) | undefined;
}

export function ColorPicker({ label, value, onChange, onBegin }: ColorPickerProps) {
  const { ref, picked } = usePick(onBegin);
  return (
    <input
      ref={ref}
      type="color"
      className={styles.color}
      aria-label={label}
      title={label}
      value={value.slice(0, 7)}
      onChange={({ target }) => {
        picked();
        onChange(target.value);
      }}
    />
  );
}
