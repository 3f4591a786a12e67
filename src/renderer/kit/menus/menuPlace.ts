import type { Anchor } from './menu.ts';

/** The least distance between a menu and the edges of the window. */
const MARGIN = 8;
const LEAST_HEIGHT = 80;

interface Size {
  width: number;
  height: number;
}

/** Where a menu of this size fits: under its anchor, or over it when there is more room. What is still too long scrolls. */
export function menuPlace(anchor: Anchor, menu: Size, window: Size): { left: number; top: number; maxHeight: number } {
  const below = window.height - anchor.below - MARGIN;
  const above = anchor.y - MARGIN;
  const upwards = menu.height > below && above > below;
  const maxHeight = Math.max(LEAST_HEIGHT, upwards ? above : below);
  const height = Math.min(menu.height, maxHeight);
  return {
    left: Math.max(MARGIN, Math.min(anchor.x - menu.width, window.width - menu.width - MARGIN)),
    top: upwards ? Math.max(MARGIN, anchor.y - height) : Math.min(anchor.below, window.height - MARGIN - height),
    maxHeight,
  };
}
