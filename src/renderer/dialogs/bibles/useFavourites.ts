import { useCallback, useMemo, useRef } from 'react';
import { act, useStudio } from '../../kit/studio.ts';

/** The translations with a star, by their ids. */
export function useFavourites() {
  const saved = useStudio(({ state }) => state?.settings['bible.favourites']);
  const saving = useRef<Promise<unknown>>(Promise.resolve());

  /** One after the other: a star that is pressed before the last one is saved would else take that one back. */
  const toggle = useCallback((id: string) => {
    saving.current = saving.current.then(() =>
      act(async () => {
        const now = useStudio.getState().state?.settings['bible.favourites'] ?? [];
        await orv.settings.set('bible.favourites', now.includes(id) ? now.filter((other) => other !== id) : [...now, id]);
      }),
    );
  }, []);

  return { favourites: useMemo(() => new Set(saved), [saved]), toggle };
}
