/**
 * Calls `fit` before the box is painted for the first time, whenever its size changes and when fonts have come, until the answer is
 * called. `fit` must not change the size of the box itself.
 */
export function whenSized(box: Element, fit: () => void): () => void {
  const observer = new ResizeObserver(fit);
  observer.observe(box);
  document.fonts.addEventListener('loadingdone', fit);
  return () => {
    observer.disconnect();
    document.fonts.removeEventListener('loadingdone', fit);
  };
}
