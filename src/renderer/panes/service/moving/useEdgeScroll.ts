import { type RefObject, useEffect } from 'react';

/** Within this distance of an end, in pixels, the list moves: the closer, the faster. */
const EDGE = 28;
const PIXELS_A_FRAME = 0.3;

/** Scrolls the area around a list while something is held near its upper or lower end; `y` is null while nothing is. */
export function useEdgeScroll(list: RefObject<HTMLElement | null>, y: number | null, onScrolled: (y: number) => void): void {
  useEffect(() => {
    const area = list.current?.parentElement;
    if (y === null || !area) return;
    const { top, bottom } = area.getBoundingClientRect();
    const by = Math.min(0, y - top - EDGE) + Math.max(0, y - bottom + EDGE);
    if (by === 0) return;

    let frame = requestAnimationFrame(function scroll() {
      const before = area.scrollTop;
      area.scrollTop += by * PIXELS_A_FRAME;
      if (area.scrollTop === before) return;
      onScrolled(y);
      frame = requestAnimationFrame(scroll);
    });
    return () => cancelAnimationFrame(frame);
  }, [list, y, onScrolled]);
}
