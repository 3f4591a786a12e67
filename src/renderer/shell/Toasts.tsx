import { setError, setNotice, useStudio } from './studio.ts';
import { Toast } from './Toast.tsx';

/** A notice waits while an error is shown, and then has its whole time. */
export function Toasts() {
  const error = useStudio((studio) => studio.error);
  const notice = useStudio((studio) => studio.notice);
  if (error !== null) return <Toast key="error" text={error} tone="error" onDone={() => setError(null)} />;
  if (notice !== null) return <Toast key="notice" text={notice} tone="notice" onDone={() => setNotice(null)} />;
  return null;
}
