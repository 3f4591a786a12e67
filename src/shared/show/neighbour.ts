import type { ServiceItem } from '../library/serviceItems.ts';

/** The item after (1) or before (-1) that one; a header has nothing to show and is passed over. */
export function neighbour<Item extends Pick<ServiceItem, 'id' | 'type'>>(
  items: readonly Item[],
  id: string | null,
  step: 1 | -1,
): Item | null {
  const place = items.findIndex((item) => item.id === id);
  if (place < 0) return null;
  const others = step === 1 ? items.slice(place + 1) : items.slice(0, place).reverse();
  return others.find(({ type }) => type !== 'header') ?? null;
}
