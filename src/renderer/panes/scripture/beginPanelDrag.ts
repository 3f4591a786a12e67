import type { PointerEvent as Press } from 'react';
import { saveScripturePanel, sideAt, usePanelDrag } from './scripturePanel.ts';

const STARTS_AFTER_PX = 6;
/** They have a use of their own for the press. */
const CONTROLS = 'button:not([data-dock-handle]), input, select, textarea';

/**
 * For a press on what the panel is moved by. Let go over either half of the workspace, the panel stands on that side; Escape leaves it where
 * it was. A press that hardly moves is a click.
 */
export function beginPanelDrag({ button, target, clientX, clientY }: Press): void {
  if (button !== 0 || (target instanceof Element && target.closest(CONTROLS))) return;
  const listening = new AbortController();
  let moved = false;
  let givenUp = false;

  function move({ clientX: x, clientY: y }: PointerEvent) {
    moved ||= Math.hypot(x - clientX, y - clientY) >= STARTS_AFTER_PX;
    if (moved && !givenUp) show({ x, y });
  }
  function press(event: KeyboardEvent) {
    if (event.key !== 'Escape' || !moved) return;
    event.preventDefault();
    event.stopImmediatePropagation();
    givenUp = true;
    show(null);
  }
  function end({ type, clientX: x }: PointerEvent) {
    listening.abort();
    if (!moved) return;
    const side = type === 'pointerup' && !givenUp ? sideAt(x) : null;
    show(null);
    swallowClick();
    if (side) void saveScripturePanel({ open: true, side, collapsed: false });
  }

  const { signal } = listening;
  window.addEventListener('pointermove', move, { signal });
  window.addEventListener('pointerup', end, { signal });
  window.addEventListener('pointercancel', end, { signal });
  window.addEventListener('keydown', press, { signal, capture: true });
}

function show(at: { x: number; y: number } | null): void {
  document.body.classList.toggle('dragging', at !== null);
  usePanelDrag.setState({ at });
}

/** Letting go over a button would press it as well. */
function swallowClick(): void {
  const listening = new AbortController();
  const swallow = (event: Event) => {
    event.preventDefault();
    event.stopImmediatePropagation();
  };
  window.addEventListener('click', swallow, { capture: true, signal: listening.signal });
  // That click comes at once or not at all.
  setTimeout(() => listening.abort());
}
