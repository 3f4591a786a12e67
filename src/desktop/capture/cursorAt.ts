/** An expression for the page: the shape that the browser would give the pointer at this place of its picture, whose width is given too. */
export const cursorAt = (x: number, y: number, width: number): string => `((left, top) => {
  const element = document.elementFromPoint(left, top);
  if (!element) return 'default';
  const shape = getComputedStyle(element).cursor.split(',').pop().trim();
  if (shape !== 'auto') return shape;
  const letter = document.caretRangeFromPoint(left, top);
  if (letter?.startContainer.nodeType !== Node.TEXT_NODE) return 'default';
  letter.selectNodeContents(letter.startContainer);
  const isOver = (box) => left >= box.left && left <= box.right && top >= box.top && top <= box.bottom;
  return [...letter.getClientRects()].some(isOver) ? 'text' : 'default';
})(${x} * innerWidth / ${width}, ${y} * innerWidth / ${width})`;
