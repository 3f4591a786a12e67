import { type RefObject, useEffect, useRef, useState } from 'react';
import { useStudio } from '../studio.ts';
import styles from './Announcer.module.css';
import { useSpoken } from './announce.ts';

/** Screen readers read a region again that was empty for a moment, also when the words are the same. */
const EMPTY_MS = 60;
/** A dialog that opens or closes brings another announcer: so young a text may not have been read to its end. */
const YOUNG_MS = 1000;

/** Reads out what is announced; with `toasts` the toasts as well, which no screen reader finds behind an open dialog. */
export function Announcer({ toasts = false }: { toasts?: boolean }) {
  const polite = useRef<HTMLDivElement>(null);
  const assertive = useRef<HTMLDivElement>(null);
  const { text, seq } = useSpoken();
  const [seqHeard] = useState(heardBefore);
  const notice = useStudio((studio) => (toasts ? studio.notice : null));
  const error = useStudio((studio) => (toasts ? studio.error : null));
  useSaid(polite, seq > seqHeard ? text : null, seq);
  useSaid(polite, notice?.text ?? null, notice?.id);
  useSaid(assertive, error?.text ?? null, error?.id);

  return (
    <>
      <div ref={polite} className={styles.region} role="status" aria-atomic="true" data-announcer="polite" />
      <div ref={assertive} className={styles.region} role="alert" aria-atomic="true" data-announcer="assertive" />
    </>
  );
}

/** Tells which announcements are no news to who comes now. */
function heardBefore(): number {
  const { seq, at } = useSpoken.getState();
  return performance.now() - at < YOUNG_MS ? seq - 1 : seq;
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
