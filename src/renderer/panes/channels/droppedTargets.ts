import type { ShowTarget } from '../../../shared/show/showTarget.ts';
import type { DragPayload } from '../../kit/lists/drag.ts';

/** What can be shown of a drag, in its order: things of the library or rows of the service. */
export function droppedTargets(payload: DragPayload): ShowTarget[] {
  if (payload.kind === 'resource') return payload.drafts.map((draft) => ({ draft }));
  return payload.kind === 'service-item' ? payload.itemIds.map((serviceItemId) => ({ serviceItemId })) : [];
}
