/** Before which row something lands that is dropped at that height; after the last one when it is below all. */
export function insertionIndex(rows: Iterable<Element>, y: number): number {
  const boxes = boxesOf(rows);
  const index = boxes.findIndex(({ top, height }) => y < top + height / 2);
  return index < 0 ? boxes.length : index;
}

/** The same for chips that stand side by side and wrap. */
export function insertionIndexInline(chips: Iterable<Element>, x: number, y: number): number {
  const boxes = boxesOf(chips);
  const index = boxes.findIndex(({ top, bottom, left, width }) => y < top || (y <= bottom && x < left + width / 2));
  return index < 0 ? boxes.length : index;
}

const boxesOf = (elements: Iterable<Element>): DOMRect[] => Array.from(elements, (element) => element.getBoundingClientRect());
