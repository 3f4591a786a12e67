import { useEffect } from 'react';
import styles from './Toast.module.css';
import { useT } from './useT.ts';

const SHOWN_MS = 6000;

/** A failure in words, over the bars. It goes by itself; another text starts its time again. */
export function Toast({ text, onDone }: { text: string; onDone: () => void }) {
  const t = useT();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the time belongs to the text alone
  useEffect(() => {
    const timer = setTimeout(onDone, SHOWN_MS);
    return () => clearTimeout(timer);
  }, [text]);

  return (
    <div className={styles.toast} role="alert">
      <span className="sign" aria-hidden="true">
        !
      </span>
      {text}
      <button type="button" className="button quiet small icon-only" aria-label={t('common.dismiss')} onClick={onDone}>
        ×
      </button>
    </div>
  );
}
