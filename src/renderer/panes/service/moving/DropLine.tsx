import styles from './DropLine.module.css';

/** Where something lands that is dragged over the list; `top` is in pixels. */
export function DropLine({ text, top }: { text: string; top: number }) {
  return (
    <div className={styles.line} style={{ top }}>
      <span className={top > 0 ? styles.text : `${styles.text} ${styles.first}`}>{text}</span>
    </div>
  );
}
