import { useEffect, useRef } from 'react';
import type { ThemeDef } from '../../../shared/library/themes.ts';

const REST_MS = 150;

/** Preview shows a saved template as it is being designed, whenever the editing rests, until the designer closes. Live never does. */
export function useDraft(id: string | null, def: ThemeDef): void {
  const opened = useRef<ThemeDef | null>(def);
  useEffect(() => {
    // Preview shows it like that already, until something was changed.
    if (id === null || def === opened.current) return;
    opened.current = null;
    const timer = setTimeout(() => void orv.themes.draft(id, def), REST_MS);
    return () => clearTimeout(timer);
  }, [id, def]);

  // After the one above, whose timer has been stopped by then: a late draft would stay.
  useEffect(() => {
    if (id === null) return;
    return () => void orv.themes.draft(id, null);
  }, [id]);
}
