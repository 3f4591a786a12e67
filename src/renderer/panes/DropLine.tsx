import styles from './DropLine.module.css';

/** Where something lands that is dragged over the list. */
export function DropLine({ text }: { text: string }) {
  return (
    <div className={styles.line}>
      <span className={styles.text}>{text}</span>
    </div>
  );
}
