import { useEffect } from 'react';
import { Icon } from './Icon.tsx';
import styles from './Toast.module.css';
import { useT } from './useT.ts';

const SHOWN_MS = { error: 6000, notice: 3000 };

/** What failed or was done, in words, over the bars. It goes by itself; another text starts its time again. */
export function Toast({ text, tone, onDone }: { text: string; tone: 'error' | 'notice'; onDone: () => void }) {
  const t = useT();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the time belongs to the text and its tone alone
  useEffect(() => {
    const timer = setTimeout(onDone, SHOWN_MS[tone]);
    return () => clearTimeout(timer);
  }, [text, tone]);

  const isError = tone === 'error';
  return (
    <div
      className={`toast ${styles.toast}`}
      role={isError ? 'alert' : 'status'}
      style={{ '--tone': isError ? 'var(--error)' : 'var(--good)' }}
    >
      {isError ? (
        <span className="sign" aria-hidden="true">
          !
        </span>
      ) : (
        <Icon name="check" />
      )}
      {text}
      <button type="button" className="button quiet small icon-only" aria-label={t('common.dismiss')} onClick={onDone}>
        ×
      </button>
    </div>
  );
}
