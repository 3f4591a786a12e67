/*
 * Draws the notices from the toast store as buttons in one alert region; pressing one hands its id
 * to `onDismiss`.
 */
import styles from './Toasts.module.css';
import type { ToastStore } from './useToasts.ts';

export function Toasts({ toasts, onDismiss }: { toasts: ToastStore['toasts']; onDismiss: ToastStore['dismiss'] }) {
  // Without notices no empty alert region is drawn.
  if (toasts.length === 0) return null;
  return (
    <div className={styles.toasts} role="alert">
      {toasts.map(({ id, text, tone }) => (
        <button key={id} type="button" className={`${styles.toast} ${tone === 'error' ? styles.error : ''}`} onClick={() => onDismiss(id)}>
          {text}
        </button>
      ))}
    </div>
  );
}
