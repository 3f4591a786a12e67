import { startTransition, useEffect, useState } from 'react';

/** Longer than from one key to the next. */
const REST_AFTER_MS = 300;

/** False at first after each search: what was searched for is then seen at once, and hundreds of rows further down keep nobody from typing. */
export function useWholeList(search: string | undefined): boolean {
  const [whole, setWhole] = useState<string>();
  useEffect(() => {
    const timer = setTimeout(() => startTransition(() => setWhole(search)), REST_AFTER_MS);
    return () => clearTimeout(timer);
  }, [search]);
  return whole === search;
}
