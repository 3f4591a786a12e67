import { type ReactNode, useEffect, useId, useLayoutEffect, useRef } from 'react';
import { LOCAL_KEYS } from '../../../shared/app/localKeys.ts';
import { ToolButton } from '../ToolButton.tsx';
import { useT } from '../useT.ts';
import styles from './Modal.module.css';
import { ModalFrame } from './ModalFrame.tsx';
import { changesSettled, loseChanges } from './questions.ts';
import { FOCUSABLE } from './tabbables.ts';

interface ModalProps {
  title: string;
  /** The title is a name that somebody gave. */
  named?: boolean;
  /** By Escape, the close button or a press beside the dialog. */
  onClose: () => void;
  size?: 'sm' | 'md' | 'lg' | 'full';
  /** Something has been changed that `onClose` would drop: the operator is asked first, also before another dialog takes the place of this one. */
  unsaved?: boolean;
  /** Asked at each Escape; false while something in the dialog needs the key itself. */
  escapeCloses?: () => boolean;
  footer?: ReactNode;
  children: ReactNode;
}

/** Every dialog of the studio. What is marked `data-autofocus` takes the focus first, else the first field. */
export function Modal({ title, named = false, onClose, size = 'md', unsaved = false, escapeCloses, footer, children }: ModalProps) {
  const t = useT();
  const heading = useId();
  const leave = unsaved ? () => void loseChanges(onClose) : onClose;
  useEffect(() => (unsaved ? changesSettled : undefined), [unsaved]);
  return (
    <ModalFrame className={styles[size]} aria-labelledby={heading} data-unsaved={unsaved} onClose={leave} escapeCloses={escapeCloses}>
      <header>
        <h2 id={heading} className="cut" data-i18n-skip={named || undefined}>
          {title}
        </h2>
        <ToolButton
          title={t('modal.closeHint', { key: LOCAL_KEYS.dialogClose.keys[0] })}
          name={t('modal.close')}
          data-modal-close
          onClick={leave}
        >
          ✕
        </ToolButton>
      </header>
      <Body>{children}</Body>
      {footer && <footer>{footer}</footer>}
    </ModalFrame>
  );
}

/** A text that is longer than its room is a stop of its own: the arrow keys then scroll it. */
function Body({ children }: { children: ReactNode }) {
  const body = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const element = body.current;
    if (element) element.tabIndex = element.scrollHeight > element.clientHeight && !element.querySelector(FOCUSABLE) ? 0 : -1;
  });
  return (
    <div ref={body} className={`body ${styles.body}`}>
      {children}
    </div>
  );
}
