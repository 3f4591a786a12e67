import { type RefObject, useId, useLayoutEffect } from 'react';
import { create } from 'zustand';

interface Layer {
  id: string;
  /** Null while a dialog is still being read. */
  dialog: HTMLElement | null;
}

/** Whatever takes the keyboard for itself: dialogs and the command palette. The topmost is the last. */
const useLayers = create<{ layers: readonly Layer[] }>()(() => ({ layers: [] }));

/** Makes the component one of them while it is on the page; true while it is the topmost. */
export function useModalLayer(frame?: RefObject<HTMLElement | null>): boolean {
  const id = useId();
  useLayoutEffect(() => {
    useLayers.setState(({ layers }) => ({ layers: [...layers, { id, dialog: frame?.current ?? null }] }));
    return () => useLayers.setState(({ layers }) => ({ layers: layers.filter((other) => other.id !== id) }));
  }, [id, frame]);
  return useLayers(({ layers }) => layers.at(-1)?.id === id);
}

/** Nothing outside of this dialog can be seen well or pressed; null when none is open. */
export const useTopDialog = (): HTMLElement | null => useLayers(({ layers }) => layers.findLast(({ dialog }) => dialog)?.dialog ?? null);

/** Some dialog holds changes that would go with it. */
export const holdsChanges = (): boolean => useLayers.getState().layers.some(({ dialog }) => dialog?.matches('[data-unsaved="true"]'));

/** Some dialog cannot be left, not even for another one. */
export const holdsOperator = (): boolean => useLayers.getState().layers.some(({ dialog }) => dialog?.matches('[data-stays="true"]'));

export const useNoModal = (): boolean => useLayers(({ layers }) => layers.length === 0);

export const modalOpen = (): boolean => useLayers.getState().layers.length > 0;

/** Nothing lies over the element: keys that it takes from the whole window are meant for it. */
export function isOnTop(element: Element): boolean {
  const top = useLayers.getState().layers.at(-1);
  return top === undefined || (top.dialog?.contains(element) ?? false);
}
