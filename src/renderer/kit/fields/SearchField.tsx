/*
 * A controlled search input with an icon; the label around both makes a click on the icon focus
 * the input, and the caller keeps the text.
 */
import { Icon } from '../look/Icon.tsx';
import styles from './SearchField.module.css';

interface SearchFieldProps {
  label: string;
  placeholder: string;
  value: string;
  onChange: (text: string) => void;
}

export function SearchField({ label, placeholder, value, onChange }: SearchFieldProps) {
  return (
    <label className={`field ${styles.search}`}>
      <Icon name="search" />
      <input
        data-takes-typing
        aria-label={label}
        placeholder={placeholder}
        value={value}
        onChange={(event) => onChange(event.target.value)}
      />
    </label>
  );
}
