import type { OutputContent } from '../../shared/show/layers.ts';

/** A source that moves by itself: a camera, another computer's picture, a phone's screen or a web page. */
export type LiveContents = Extract<OutputContent, { kind: 'live' | 'web' }>;

export interface LiveView {
  el: HTMLElement;
  /** Releases the source. */
  stop(): void;
}

export interface LiveViewNeeds {
  /** The first picture stands. Once. */
  onPicture(): void;
  /** In words for the log. The view may show nothing, or nothing more. */
  onError(problem: string): void;
  /** The shape that a web page wants for the pointer over it. */
  onPointer?(cursor: string): void;
}
