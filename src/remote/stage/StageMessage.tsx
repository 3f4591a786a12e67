import type { ApiState } from '../../shared/remote/apiState.ts';
import styles from './StageMessage.module.css';

/** A letter of a ticker has this long to run its own width. */
const LETTER_MS = 170;
/** So many letters stand side by side on a phone, and all of them pass before the first one is back. */
const LETTERS_IN_SIGHT = 30;

export function StageMessage({ message: { text, style } }: { message: NonNullable<ApiState['production']['message']> }) {
  if (style !== 'ticker') return <p className={styles.message}>{text}</p>;
  return (
    <p className={`${styles.message} ${styles.ticker}`}>
      <span key={text} style={{ animationDuration: `${(text.length + LETTERS_IN_SIGHT) * LETTER_MS}ms` }}>
        {text}
      </span>
    </p>
  );
}
