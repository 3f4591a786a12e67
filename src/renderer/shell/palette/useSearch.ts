import { useCallback, useEffect, useRef, useState } from 'react';
import type { SearchResults } from '../../../shared/library/searchResults.ts';
import { act } from '../studio.ts';

const AFTER_KEY_MS = 60;

interface Found {
  /** As it was typed. */
  typed: string;
  results: SearchResults;
}

/** What the last search found, and a way to have the answer for what is typed now without waiting for the next key. */
export function useSearch(typed: string): { found: Found | null; search(): Promise<Found | null> } {
  const [found, setFound] = useState<Found | null>(null);
  /** Answers to anything else come too late. */
  const wanted = useRef<string | null>(null);

  const search = useCallback(async () => {
    const results = await act(() => orv.search(typed));
    if (!results || wanted.current !== typed) return null;
    const next = { typed, results };
    setFound(next);
    return next;
  }, [typed]);

  useEffect(() => {
    wanted.current = typed;
    const timer = setTimeout(search, AFTER_KEY_MS);
    return () => {
      clearTimeout(timer);
      wanted.current = null;
    };
  }, [typed, search]);

  return { found, search };
}
