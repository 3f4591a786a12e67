import type { ResolvedItem, ResolvedSlide, ShowPosition } from './showState.ts';

/** At that slide, or at the nearest that the item has. */
export function positionAt(item: ResolvedItem, index: number, serviceItemId: string | null): ShowPosition {
  const last = Math.max(0, item.slides.length - 1);
  return { item, index: Math.min(Math.max(0, Math.floor(index) || 0), last), serviceItemId };
}

export const slideAt = ({ item, index }: ShowPosition): ResolvedSlide | null => item.slides[index] ?? null;

/** After a change of the item: at the same slide, wherever it stands now. */
export function followed(position: ShowPosition, changed: ResolvedItem): ShowPosition {
  const key = slideAt(position)?.key;
  const place = changed.slides.findIndex((slide) => slide.key === key);
  return positionAt(changed, place < 0 ? position.index : place, position.serviceItemId);
}
