import type { ItemPlan, ItemType } from '../library/serviceItems.ts';
import type { CaptionLanguage } from '../listening/captions.ts';
import type { LayerId, LayerState } from '../show/layers.ts';
import type { MessageContent } from '../show/messages.ts';
import type { ResolvedItem, ResolvedSlide, ShowPosition, ShowState } from '../show/showState.ts';

/** The show as phones, control apps, following computers and stage pages see it. Times are in ms since 1970. */
export interface ApiState {
  /** Grows with every change; an older state than the last one is not to be taken. */
  seq: number;
  live: ApiPosition | null;
  preview: ApiPosition | null;
  service: { id: string; title: string; items: ApiItem[] } | null;
  /** The kind of what each layer holds. */
  layers: Record<LayerId, string | null>;
  production: { logo: boolean; black: boolean; clock: boolean; message: Omit<MessageContent, 'kind'> | null };
  timers: {
    serviceStartedAt: number | null;
    nextAdvanceAt: number | null;
    countdownEndsAt: number | null;
    /** Milliseconds left while it is paused. */
    countdownPausedLeft: number | null;
  };
  captions: { on: boolean; languages: CaptionLanguage[] };
  /** The clock of this computer when the state was handed out. */
  now: number;
}

export interface ApiPosition {
  /** Null for what is not in the service. */
  itemId: string | null;
  title: string;
  /** From 0. */
  index: number;
  slideCount: number;
  slide: ApiSlide | null;
  next: ApiSlide | null;
}

export interface ApiSlide {
  /** Its place in the item, from 0. */
  index: number;
  label: string;
  text: string;
  chords: string | null;
  notes: string;
  color: string | null;
}

/** The last three fields are those of a song. */
export interface ApiItem {
  id: string;
  type: ItemType;
  title: string;
  subtitle: string;
  slideCount: number;
  /** As written in the song. */
  songKey?: string | null;
  /** As planned for this service. */
  musicKey?: string | null;
  audioRef?: ItemPlan['audioRef'];
}

/** A service item with the words that the service order shows for it. */
export interface DescribedItem {
  item: { id: string; type: ItemType; refId?: string };
  title: string;
  subtitle: string;
  slideCount: number;
  plan: Pick<ItemPlan, 'musicKey' | 'audioRef'>;
}

export interface ApiStateSources {
  seq: number;
  show: ShowState;
  /** What comes live after the live item. */
  following: ResolvedItem | null;
  layers: LayerState;
  service: { id: string; title: string; items: readonly DescribedItem[] } | null;
  captions: ApiState['captions'];
  songKey(songId: string): string | null;
  now: number;
}

export function buildApiState({ seq, show, following, layers, service, captions, songKey, now }: ApiStateSources): ApiState {
  const apiItem = ({ item, title, subtitle, slideCount, plan: { musicKey, audioRef } }: DescribedItem): ApiItem => {
    const described = { id: item.id, type: item.type, title, subtitle, slideCount };
    if (item.type !== 'song') return described;
    return { ...described, songKey: songKey(item.refId ?? ''), musicKey, audioRef };
  };
  const { background, media, slide, props, lowerThird, messages, logo } = layers;

  return {
    seq,
    live: position(show.live, following),
    preview: position(show.preview, null),
    service: service && { id: service.id, title: service.title, items: service.items.map(apiItem) },
    layers: {
      background: background?.kind ?? null,
      media: media?.kind ?? null,
      slide: slide?.kind ?? null,
      props: props?.kind ?? null,
      lowerThird: lowerThird?.kind ?? null,
      messages: messages?.kind ?? null,
      logo: logo?.kind ?? null,
    },
    production: {
      logo: logo?.kind === 'slide',
      black: logo?.kind === 'color',
      clock: props?.kind === 'clock',
      message: messages?.kind === 'message' ? { text: messages.text, style: messages.style, targets: messages.targets } : null,
    },
    timers: {
      serviceStartedAt: show.serviceStartedAt,
      nextAdvanceAt: show.nextAdvanceAt,
      countdownEndsAt: show.live?.item.countdownEndsAt ?? null,
      countdownPausedLeft: show.live?.item.countdownPausedLeft ?? null,
    },
    captions,
    now,
  };
}

/** After its last slide a service item is followed by the first of the next one; Preview stays within its item. */
export function position(shown: ShowPosition | null, following: ResolvedItem | null): ApiPosition | null {
  if (!shown) return null;
  const { item, index, serviceItemId } = shown;
  const slideAt = (slides: readonly ResolvedSlide[], place: number) => {
    const slide = slides[place];
    return slide ? apiSlide(slide, place) : null;
  };
  return {
    itemId: serviceItemId,
    title: item.title,
    index,
    slideCount: item.slides.length,
    slide: slideAt(item.slides, index),
    next: slideAt(item.slides, index + 1) ?? (serviceItemId && following ? slideAt(following.slides, 0) : null),
  };
}

export const apiSlide = ({ label, text, chords, notes, color }: ResolvedSlide, index: number): ApiSlide => ({
  index,
  label,
  text,
  chords: chords ?? null,
  notes,
  color,
});
