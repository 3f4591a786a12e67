import { Icon } from '../kit/look/Icon.tsx';
import { ToolButton } from '../kit/ToolButton.tsx';
import { useT } from '../kit/useT.ts';
import styles from './Toast.module.css';

interface ToastProps {
  text: string;
  tone: 'error' | 'notice';
  /** Read out by itself; an open dialog has an announcer that reads toasts. */
  spoken: boolean;
  onDone: () => void;
}

export function Toast({ text, tone, spoken, onDone }: ToastProps) {
  const t = useT();
  const isError = tone === 'error';
  return (
    <div
      // A dialog that closes as it says what was done takes this one with it; the next one stands on the page.
      ref={(toast) => {
        if (toast?.isConnected) toast.showPopover();
      }}
      popover="manual"
      className={`toast ${styles.toast}`}
      role={spoken ? (isError ? 'alert' : 'status') : undefined}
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
      <ToolButton small name={t('common.dismiss')} onClick={onDone}>
        ×
      </ToolButton>
    </div>
  );
}
