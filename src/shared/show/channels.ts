import { cleanLine, cleanList, cleanWhole, partOf } from '../library/cleaning.ts';
import { isId } from '../library/isId.ts';
import type { ItemDraft } from '../library/serviceItems.ts';
import { withoutRepeats } from '../library/withoutRepeats.ts';
import { cleanDraft } from './cleanDraft.ts';

/** Layers of their own for a screen that does not show the service. */
export interface ChannelConfig {
  id: string;
  name: string;
  loop: ChannelLoop;
}

export interface ChannelLoop {
  items: ItemDraft[];
  /** How long a slide stays; a video stays to its end. */
  everySec: number;
  on: boolean;
}

export const MAX_CHANNELS = 3;
export const MAX_LOOP_ITEMS = 50;
export const MIN_LOOP_SEC = 3;
export const MAX_LOOP_SEC = 600;
const MAX_NAME = 40;

export const cleanChannels = (value: unknown): ChannelConfig[] =>
  withoutRepeats(cleanList(value, Infinity, cleanChannel)).slice(0, MAX_CHANNELS);

/** A loop without items is off. */
export function cleanLoop(raw: unknown): ChannelLoop {
  const { items, everySec, on } = partOf(raw);
  const drafts = cleanList(items, Infinity, cleanDraft).slice(0, MAX_LOOP_ITEMS);
  return {
    items: drafts,
    everySec: cleanWhole(everySec, MIN_LOOP_SEC, MAX_LOOP_SEC, 10),
    on: on === true && drafts.length > 0,
  };
}

export const channelName = (value: unknown, fallback: string): string => cleanLine(value, MAX_NAME) || fallback;

function cleanChannel(raw: unknown): ChannelConfig | null {
  const { id, name, loop } = partOf(raw);
  if (!isId(id)) return null;
  return { id, name: channelName(name, id), loop: cleanLoop(loop) };
}
