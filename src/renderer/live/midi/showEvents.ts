import { MIDI_OUT_EVENTS, type MidiOutEvent } from '../../../shared/library/midiMappings.ts';
import type { LayerContent, LayerState } from '../../../shared/show/layers.ts';
import type { ShowPosition } from '../../../shared/show/showState.ts';

/** What is told of Live to MIDI devices. */
export interface LivePicture {
  item: string | null;
  slide: string | null;
  /** What lies over everything: the logo is a slide, black a colour. */
  cover: LayerContent['kind'] | null;
  empty: boolean;
}

export function livePicture(live: ShowPosition | null, layers: LayerState): LivePicture {
  const item = live?.serviceItemId ?? live?.item.item.id ?? null;
  return {
    item,
    slide: item && `${item}#${live?.index}`,
    cover: layers.logo?.kind ?? null,
    empty: Object.values(layers).every((content) => content === null),
  };
}

/** What has happened between the two. */
export function showEvents(before: LivePicture, now: LivePicture): MidiOutEvent[] {
  const happened: Record<MidiOutEvent, boolean> = {
    item: now.item !== null && now.item !== before.item,
    slide: now.slide !== null && now.slide !== before.slide,
    clear: now.empty && !before.empty,
    black: now.cover === 'color' && before.cover !== 'color',
    logo: now.cover === 'slide' && before.cover !== 'slide',
  };
  return MIDI_OUT_EVENTS.filter((event) => happened[event]);
}
