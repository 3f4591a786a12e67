/*
 * Sets an element's inline position and size from a widget's rectangle, as percentages of its
 * containing block.
 */
import type { StageWidget } from '../../shared/library/stageLayouts.ts';

export function placeWidget({ style }: HTMLElement, { x, y, w, h }: StageWidget): void {
  Object.assign(style, { left: `${x}%`, top: `${y}%`, width: `${w}%`, height: `${h}%` });
}
