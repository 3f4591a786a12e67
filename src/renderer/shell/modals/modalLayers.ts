import { useId, useLayoutEffect } from 'react';
import { create } from 'zustand';

/** Whatever takes the keyboard for itself: dialogs and the command palette. The topmost is the last. */
export const useLayers = create<{ ids: readonly string[] }>()(() => ({ ids: [] }));

/** Makes the component one of them while it is on the page; true while it is the topmost. */
export function useModalLayer(): boolean {
  const id = useId();
  useLayoutEffect(() => {
    useLayers.setState(({ ids }) => ({ ids: [...ids, id] }));
    return () => useLayers.setState(({ ids }) => ({ ids: ids.filter((other) => other !== id) }));
  }, [id]);
  return useLayers(({ ids }) => ids.at(-1) === id);
}

export const useNoModal = (): boolean => useLayers(({ ids }) => ids.length === 0);

export const modalOpen = (): boolean => useLayers.getState().ids.length > 0;
