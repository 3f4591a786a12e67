import type { Size } from '../../../shared/outputs/placePicture.ts';
import type { Modifiers } from '../keys.ts';

/** How far something has been dragged, in units of the canvas. */
export interface Way {
  dx: number;
  dy: number;
  /** Pixels of the screen that one unit is wide. */
  scale: number;
}

export interface CanvasDrag {
  /** Of the canvas, in its own units: pixels of the slide, or percent. */
  size: Size;
  /** Asked until it says that the pointer has gone far enough: before, it is a click. Without it, any movement is a drag. */
  begins?(way: Way): boolean;
  /** Once, before the first `onMove`: here an undo step begins. */
  onStart?(): void;
  /** At each movement, with the whole way since the press. */
  onMove(way: Way, held: Modifiers): void;
  /** The pointer has let go, or was taken away by the system: what is there stays. */
  onDrop?(): void;
  /** By Escape: all is to be as it was at the press. */
  onCancel(): void;
}

/**
 * To be called when the pointer goes down on a box or one of its handles. The canvas is what they lie on; it stays on the page while they are
 * drawn anew, so the pointer is captured by it.
 */
export function dragOnCanvas(
  press: Pick<PointerEvent, 'button' | 'pointerId' | 'clientX' | 'clientY' | 'target'>,
  canvas: HTMLElement,
  { size, begins = () => true, onStart, onMove, onDrop, onCancel }: CanvasDrag,
): void {
  if (press.button !== 0) return;
  const shown = canvas.getBoundingClientRect();
  const scale = shown.width / size.w;
  const listening = new AbortController();
  let started = false;
  let givenUp = false;

  function move(event: PointerEvent) {
    if (event.pointerId !== press.pointerId || givenUp) return;
    const way = { dx: (event.clientX - press.clientX) / scale, dy: ((event.clientY - press.clientY) * size.h) / shown.height, scale };
    if (!started) {
      if (!begins(way)) return;
      started = true;
      canvas.setPointerCapture(press.pointerId);
      if (press.target instanceof Element) document.body.style.setProperty('--dragging', getComputedStyle(press.target).cursor);
      document.body.classList.add('dragging');
      onStart?.();
    }
    onMove(way, event);
  }

  function giveUp(event: KeyboardEvent) {
    if (event.key !== 'Escape' || !started) return;
    event.preventDefault();
    event.stopImmediatePropagation();
    if (!givenUp) onCancel();
    givenUp = true;
  }

  function end({ type, pointerId }: PointerEvent) {
    // A touch is captured by what it began on: that one loses it when the canvas takes it.
    if (pointerId !== press.pointerId || (type === 'lostpointercapture' && canvas.hasPointerCapture(pointerId))) return;
    listening.abort();
    if (!started) return;
    document.body.classList.remove('dragging');
    document.body.style.removeProperty('--dragging');
    if (!givenUp) onDrop?.();
  }

  const { signal } = listening;
  window.addEventListener('pointermove', move, { signal });
  for (const type of ['pointerup', 'pointercancel', 'lostpointercapture'] as const) window.addEventListener(type, end, { signal });
  window.addEventListener('keydown', giveUp, { signal, capture: true });
  // A picture under the pointer would start a drag of the browser's own, which takes the pointer away.
  window.addEventListener('dragstart', (event) => event.preventDefault(), { signal });
}
