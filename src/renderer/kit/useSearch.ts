import { useCallback, useEffect, useRef } from 'react';
import { act } from './studio.ts';

/**
 * Searches a moment after the last key. `ask` is another function whenever something else is looked for: an answer to the one before comes
 * too late. Null looks for nothing. Gives a way to have the answer for what is typed now without waiting for that moment.
 */
export function useSearch<Answer>(
  ask: (() => Promise<Answer>) | null,
  afterKeyMs: number,
  onFound: (answer: Answer) => void,
): () => Promise<Answer | null> {
  const wanted = useRef<typeof ask>(null);
  /** Both ways come to the same answer. */
  const asked = useRef<{ by: typeof ask; answer: Promise<Answer | null> }>(null);

  const search = useCallback(() => {
    async function find(): Promise<Answer | null> {
      const answer = ask && (await act(ask));
      if (wanted.current !== ask) return null;
      if (!answer) {
        asked.current = null;
        return null;
      }
      onFound(answer);
      return answer;
    }
    if (asked.current?.by !== ask) asked.current = { by: ask, answer: find() };
    return asked.current.answer;
  }, [ask, onFound]);

  useEffect(() => {
    wanted.current = ask;
    const timer = setTimeout(search, afterKeyMs);
    return () => {
      clearTimeout(timer);
      wanted.current = null;
    };
  }, [ask, search, afterKeyMs]);

  return search;
}
