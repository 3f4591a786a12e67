/*
 * Gives the starred ids as a set for quick lookup, with a toggle that saves the change.
 */
import { useMemo } from 'react';
import { changeSetting } from '../../kit/changeSetting.ts';
import { act, useStudio } from '../../kit/studio.ts';

/** The translations with a star, by their ids. */
export function useFavourites() {
  const saved = useStudio(({ state }) => state?.settings['bible.favourites']);
  return { favourites: useMemo(() => new Set(saved), [saved]), toggle };
}

/**
 * Works on the list that changeSetting hands in, not on a rendered one, so it needs nothing from
 * the hook.
 */
const toggle = (id: string) =>
  act(() =>
    changeSetting(({ 'bible.favourites': now }) => [
      'bible.favourites',
      now.includes(id) ? now.filter((other) => other !== id) : [...now, id],
    ]),
  );
