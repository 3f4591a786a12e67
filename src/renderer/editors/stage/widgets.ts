import type { StageWidget, StageWidgetKind } from '../../../shared/library/stageLayouts.ts';
import type { BoxLimits } from '../../kit/canvasKeys.ts';

/** In percent of the screen. */
export const LIMITS: BoxLimits = { width: 100, height: 100, minW: 5, minH: 5, contain: true };

/** In the middle of the screen, with the first number that is free. */
export function newWidget(kind: StageWidgetKind, taken: ReadonlySet<string>): StageWidget {
  let n = 1;
  while (taken.has(`${kind}${n}`)) n++;
  return { id: `${kind}${n}`, kind, x: 35, y: 40, w: 30, h: 20, fontSize: 4, color: '#ffffff', align: 'left' };
}
