/** Whether Escape is free: in a field that saves when it is left, it takes back what is being typed. */
export const noFieldOpen = (): boolean => !document.activeElement?.matches('[data-commits]');

/** Saves what was typed last, for a dialog that is about to go. */
export function leaveField(): void {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
}
