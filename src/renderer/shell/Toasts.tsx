import { useEffect } from 'react';
import { createPortal } from 'react-dom';
import { useTopDialog } from '../kit/modals/modalLayers.ts';
import { setError, setNotice, useStudio } from '../kit/studio.ts';
import { Toast } from './Toast.tsx';

const SHOWN_MS = { error: 6000, notice: 3000 };

/** What failed, or what was done. A notice waits while an error is shown, and then has its whole time. */
export function Toasts() {
  const error = useStudio((studio) => studio.error);
  const notice = useStudio((studio) => studio.notice);
  const tone = error ? 'error' : 'notice';
  const said = error ?? notice;
  const done = () => (tone === 'error' ? setError(null) : setNotice(null));

  // biome-ignore lint/correctness/useExhaustiveDependencies: only what is said next starts the time again, be it the same
  useEffect(() => {
    if (!said) return;
    const timer = setTimeout(done, SHOWN_MS[tone]);
    return () => clearTimeout(timer);
  }, [said]);

  const dialog = useTopDialog();
  if (!said) return null;
  return createPortal(<Toast key={said.id} text={said.text} tone={tone} spoken={!dialog} onDone={done} />, dialog ?? document.body);
}
