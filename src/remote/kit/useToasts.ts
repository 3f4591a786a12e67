/*
 * Keeps the notices in state: `show` adds one and starts the timer that later calls `dismiss` with
 * its id.
 */
import { useCallback, useRef, useState } from 'react';

const SHOWN_MS = 4000;
const MOST = 3;

export interface Toast {
  id: number;
  /** Worded already. */
  text: string;
  tone: 'error' | 'neutral';
}

export interface ToastStore {
  toasts: readonly Toast[];
  show(text: string, tone?: Toast['tone']): void;
  dismiss(id: number): void;
}

/** Short notices. The same text never stands there twice. */
export function useToasts(): ToastStore {
  const [toasts, setToasts] = useState<readonly Toast[]>([]);
  const lastId = useRef(0);

  const dismiss = useCallback((id: number) => setToasts((shown) => shown.filter((toast) => toast.id !== id)), []);
  const show = useCallback(
    (text: string, tone: Toast['tone'] = 'error') => {
      lastId.current += 1;
      const id = lastId.current;
      // A repeated text comes back last under a new id, so the earlier timer finds nothing to
      // remove. Past three, the oldest goes.
      setToasts((shown) => [...shown.filter((toast) => toast.text !== text), { id, text, tone }].slice(-MOST));
      setTimeout(() => dismiss(id), SHOWN_MS);
    },
    [dismiss],
  );
  return { toasts, show, dismiss };
}
