import { type RefObject, useEffect, useRef } from 'react';
import { useStudio } from '../studio.ts';
import { useSpoken } from './announce.ts';

/** Screen readers read a region again that was empty for a moment, also when the words are the same. */
const EMPTY_MS = 60;

/**
 * Reads out what is announced; with `toasts` the toasts as well, which no screen reader finds behind an open dialog. A dialog that opens or closes
 * brings another announcer, which says the last text again: the reader was interrupted by the dialog.
 */
export function Announcer({ toasts = false }: { toasts?: boolean }) {
  const polite = useRef<HTMLDivElement>(null);
  const assertive = useRef<HTMLDivElement>(null);
  const { text, seq } = useSpoken();
  const notice = useStudio((studio) => (toasts ? studio.notice : null));
  const error = useStudio((studio) => (toasts ? studio.error : null));
  useSaid(polite, seq > 0 ? text : null, seq);
  useSaid(polite, notice?.text ?? null, notice?.id);
  useSaid(assertive, error?.text ?? null, error?.id);

  return (
    <>
      <div ref={polite} className="spoken" role="status" aria-atomic="true" data-announcer="polite" />
      <div ref={assertive} className="spoken" role="alert" aria-atomic="true" data-announcer="assertive" />
    </>
  );
}

/** Writes a text into the region whenever it, or `id`, changes. */
function useSaid(region: RefObject<HTMLElement | null>, text: string | null, id?: string | number): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: the id tells the same words said again apart
  useEffect(() => {
    const element = region.current;
    if (!element || text === null) return;
    element.textContent = '';
    const timer = setTimeout(() => {
      element.textContent = text;
    }, EMPTY_MS);
    return () => {
      clearTimeout(timer);
      if (element.textContent === text) element.textContent = '';
    };
  }, [region, text, id]);
}
