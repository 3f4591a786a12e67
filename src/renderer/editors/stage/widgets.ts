import type { StageLayoutDef, StageWidget, StageWidgetKind } from '../../../shared/library/stageLayouts.ts';
import type { BoxLimits } from '../../kit/canvasKeys.ts';

/** In percent of the screen. */
export const LIMITS: BoxLimits = { width: 100, height: 100, minW: 5, minH: 5, contain: true };
/** By keys, and what a drag is rounded to. */
export const STEP = 0.5;

/** In the middle of the screen, with the first number that is free. */
export function newWidget(kind: StageWidgetKind, taken: ReadonlySet<string>): StageWidget {
  let n = 1;
  while (taken.has(`${kind}${n}`)) n++;
  return { id: `${kind}${n}`, kind, x: 35, y: 40, w: 30, h: 20, fontSize: 4, color: '#ffffff', align: 'left' };
}

export const withWidget = (def: StageLayoutDef, id: string, changes: Partial<StageWidget>): StageLayoutDef => ({
  ...def,
  widgets: def.widgets.map((widget) => (widget.id === id ? { ...widget, ...changes } : widget)),
});
