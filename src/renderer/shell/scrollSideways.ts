/** Most mice have one wheel: over a row that is too long for its place it moves the row, unless it scrolls what is around it. */
export function scrollSideways({ target, deltaX, deltaY, ctrlKey }: WheelEvent): void {
  const row = target instanceof Element && !ctrlKey && deltaX === 0 ? target.closest('.sideways') : null;
  if (row && !row.closest('.scroll')) row.scrollBy({ left: deltaY });
}
