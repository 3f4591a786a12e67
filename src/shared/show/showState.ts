import type { MediaSettings } from '../library/media.ts';
import type { MediaKind } from '../library/mediaKinds.ts';
import type { ItemDraft } from '../library/serviceItems.ts';
import type { LayerState } from './layers.ts';

/** What the operator lines up and what the audience sees. Times are in ms since 1970. */
export interface ShowState {
  preview: ShowPosition | null;
  live: ShowPosition | null;
  /** When something first went live, or the service timer was started again. */
  serviceStartedAt: number | null;
  /** When Live moves on by itself. */
  nextAdvanceAt: number | null;
  audio: LiveAudio | null;
  /** Themes that were changed while Live shows them as they were before; only when there are any. */
  heldThemes?: string[];
  /** Only while the picture in Preview has a place that the screens do not show yet. */
  stagedPicture?: true;
}

export interface ShowPosition {
  item: ResolvedItem;
  /** The slide shown, from 0. */
  index: number;
  /** Null for what is not in the service. */
  serviceItemId: string | null;
}

/** An item as it is shown: its slides, or why it has none. */
export interface ResolvedItem {
  /** As it was given. */
  item: ItemDraft;
  /** Of a missing one: the reason. */
  title: string;
  subtitle: string;
  /** It cannot be shown: a file is gone, say. */
  missing: boolean;
  slides: ResolvedSlide[];
  audio: ItemAudio | null;
  /** Of countdowns only, in ms since 1970. */
  countdownEndsAt: number | null;
  /** Milliseconds left while it is paused. */
  countdownPausedLeft: number | null;
  /** Of media only. */
  mediaKind?: MediaKind;
}

export interface ResolvedSlide {
  /** Stays the same when the item is changed, so that the slide on the screen is found again. */
  key: string;
  label: string;
  /** The song's section. */
  group: string | null;
  /** That of the song's section. */
  color: string | null;
  /** The plain words, for stage screens and phones. */
  text: string;
  /** Songs only, where the chords fit the words. */
  chords?: string;
  notes: string;
  /** What goes live with it. Null clears a layer; a layer that is not named stays as it is. */
  layers: Partial<LayerState>;
}

/** What is heard while an item is live. */
export interface ItemAudio {
  url: string;
  title: string;
  settings: MediaSettings;
  /** The name by which the sound mix knows it: `music` or `media:` and an id. */
  source: string;
  /** Of a countdown: all of its music, played in turn. */
  playlist?: { url: string; title: string }[];
  /** Of a countdown: how long the music takes to end. */
  fadeSec?: number;
}

/** What the studio plays. */
export interface LiveAudio extends ItemAudio {
  /** Another one each time that a sound starts. */
  id: string;
  startedAt: number;
  /** Of a countdown's music: the id of its item. */
  forItem?: string;
  /** Of a countdown's music: when it begins to fade, at zero; null while the countdown is paused. */
  fadeOutAt?: number | null;
}
