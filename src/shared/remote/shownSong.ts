import { neighbour } from '../show/neighbour.ts';
import type { ApiItem, ApiState } from './apiState.ts';

/** Under which a reader keeps his own transposition of the live song: its item, or its title when it is not in the service. */
export const liveKey = ({ live }: Pick<ApiState, 'live'>): string | null => live && (live.itemId ?? `title:${live.title}`);

/** The same for the song that the next slide belongs to. */
export function nextKey(state: Pick<ApiState, 'live' | 'service'>): string | null {
  const { live, service } = state;
  if (!live || live.index + 1 < live.slideCount) return liveKey(state);
  return neighbour(service?.items ?? [], live.itemId, 1)?.id ?? null;
}

export const itemById = ({ service }: Pick<ApiState, 'service'>, id: string | null): ApiItem | null =>
  service?.items.find((item) => item.id === id) ?? null;
