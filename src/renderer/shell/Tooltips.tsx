import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import styles from './Tooltips.module.css';
import { type Tip, watchTitles } from './watchTitles.ts';

const GAP = 4;
/** The least distance to the edges of the window. */
const MARGIN = 8;

/** Every `title` of the page in the studio's own look, for the keyboard as well. Mounted once. */
export function Tooltips() {
  const [tip, show] = useState<Tip | null>(null);
  const box = useRef<HTMLDivElement>(null);
  useEffect(() => watchTitles(show), []);
  useLayoutEffect(() => {
    if (tip && box.current) place(box.current, tip.about.getBoundingClientRect());
  }, [tip]);

  return (
    tip && (
      // The control itself tells its title to screen readers.
      <div ref={box} popover="manual" className={`tooltip ${styles.tooltip}`} aria-hidden="true">
        {tip.text}
      </div>
    )
  );
}

/** Over the control, or under it at the top of the window; above all else that floats. */
function place(box: HTMLElement, { left, top, bottom, width }: DOMRect): void {
  box.hidePopover();
  box.showPopover();
  const over = top - GAP - box.offsetHeight;
  const middle = left + (width - box.offsetWidth) / 2;
  box.style.left = `${Math.max(MARGIN, Math.min(middle, innerWidth - MARGIN - box.offsetWidth))}px`;
  box.style.top = `${over < MARGIN ? bottom + GAP : over}px`;
}
