import type { SlideElement } from '../../../shared/library/slideDocs.ts';

export interface ElementFieldsProps<Type extends SlideElement['type']> {
  element: Extract<SlideElement, { type: Type }>;
  /** One step of the history. */
  onChange: (changed: SlideElement) => void;
  /** Before the first colour of a pick: a step begins, and `onPick` goes on with it. */
  onBegin: () => void;
  onPick: (changed: SlideElement) => void;
}
