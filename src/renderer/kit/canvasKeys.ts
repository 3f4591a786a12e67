/*
 * Turns key presses into changes of a box in two steps: canvasAction names the action, and
 * applyBoxAction works out the new box. Neither keeps state nor changes the box it is given.
 * Deleting, editing and deselecting are only named here; the caller has to carry them out.
 */
import { ctrlOf, type KeyPress } from './keys.ts';

/** What a key does to the chosen box of a design canvas. */
export type CanvasAction =
  | { kind: 'move'; dx: number; dy: number }
  | { kind: 'resize'; dw: number; dh: number }
  | { kind: 'delete' | 'edit' | 'deselect' };

export interface Box {
  x: number;
  y: number;
  w: number;
  h: number;
}

export interface BoxLimits {
  width: number;
  height: number;
  minW: number;
  minH: number;
  /** Boxes stay inside of the canvas. */
  contain: boolean;
}

const ARROWS: Record<string, readonly [number, number]> = { ArrowLeft: [-1, 0], ArrowRight: [1, 0], ArrowUp: [0, -1], ArrowDown: [0, 1] };
const ACTIONS: Record<string, 'delete' | 'edit' | 'deselect'> = {
  Delete: 'delete',
  Backspace: 'delete',
  Enter: 'edit',
  F2: 'edit',
  Escape: 'deselect',
};

/** Steps are in the unit of the canvas. Null for a key that belongs to others. */
export function canvasAction(event: KeyPress, step: number, stepWithCtrl: number): CanvasAction | null {
  if (event.altKey) return null;
  const arrow = ARROWS[event.key];
  if (arrow) {
    const by = ctrlOf(event) ? stepWithCtrl : step;
    const [x, y] = [arrow[0] * by, arrow[1] * by];
    return event.shiftKey ? { kind: 'resize', dw: x, dh: y } : { kind: 'move', dx: x, dy: y };
  }
  const kind = ACTIONS[event.key];
  // Unlike the arrows, these keys count only without Shift and Ctrl.
  return kind && !event.shiftKey && !ctrlOf(event) ? { kind } : null;
}

export function applyBoxAction(box: Box, action: CanvasAction, { width, height, minW, minH, contain }: BoxLimits): Box {
  switch (action.kind) {
    case 'move': {
      const x = box.x + action.dx;
      const y = box.y + action.dy;
      if (!contain) return { ...box, x, y };
      // The lower limit is applied last, so a box wider than the canvas lies at 0 and not at a
      // negative place.
      return { ...box, x: Math.max(0, Math.min(x, width - box.w)), y: Math.max(0, Math.min(y, height - box.h)) };
    }
    case 'resize': {
      const widest = contain ? width - box.x : Number.POSITIVE_INFINITY;
      const highest = contain ? height - box.y : Number.POSITIVE_INFINITY;
      // The smallest size is applied last and so wins over the room that is left.
      return { ...box, w: Math.max(minW, Math.min(box.w + action.dw, widest)), h: Math.max(minH, Math.min(box.h + action.dh, highest)) };
    }
    default:
      return box;
  }
}
