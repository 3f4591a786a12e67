/*
 * Draws what is being dragged beside the pointer, from the drag store: it appears with the first
 * move that counts as a drag and goes once the payload is null.
 */
import { useT } from '../useT.ts';
import styles from './DragGhost.module.css';
import { dragCount, useDrag } from './drag.ts';

/**
 * A manual popover stays hidden until this call. Being one constant function, the ref runs on
 * mount and unmount, not at each move.
 */
const show = (ghost: HTMLElement | null) => ghost?.showPopover();

/** What is dragged, beside the pointer. */
export function DragGhost() {
  const t = useT();
  const { payload, x, y } = useDrag();
  if (!payload) return null;

  const count = dragCount(payload);
  const excerpt = payload.kind === 'resource' && payload.excerpt;
  return (
    <div ref={show} popover="manual" className={styles.ghost} style={{ translate: `${x + 12}px ${y + 8}px` }} data-drag-ghost={count}>
      <span className="cut">{payload.label}</span>
      {count > 1 && <span className="badge">{t('workspace.moreCount', { count: count - 1 })}</span>}
      {excerpt && (
        <p data-drag-excerpt translate="no">
          {excerpt}
        </p>
      )}
    </div>
  );
}
