/** What the operator lines up and what the audience sees. Times are in ms since 1970. */
export interface ShowState {
  preview: ShowPosition | null;
  live: ShowPosition | null;
  /** When something first went live, or the service timer was started again. */
  serviceStartedAt: number | null;
  nextAdvanceAt: number | null;
}

export interface ShowPosition {
  item: ResolvedItem;
  /** The slide shown, from 0. */
  index: number;
  /** Null for what is not in the service. */
  serviceItemId: string | null;
}

/** A service item as it is shown. */
export interface ResolvedItem {
  title: string;
  slides: ResolvedSlide[];
  countdownEndsAt: number | null;
  /** Milliseconds left while it is paused. */
  countdownPausedLeft: number | null;
}

export interface ResolvedSlide {
  label: string;
  text: string;
  /** Songs only, where the chords fit the words. */
  chords?: string;
  notes: string;
  /** That of the song's section. */
  color: string | null;
}
