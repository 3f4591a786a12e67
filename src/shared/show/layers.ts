import type { LowerThirdStyle } from '../library/lowerThirds.ts';
import type { PlaySettings } from '../library/media.ts';
import type { PictureTransform } from '../outputs/pictureTransforms.ts';
import type { DrawnSlide } from './drawnSlides.ts';
import type { MessageContent } from './messages.ts';

/** The live layers, bottom to top. */
export const LAYER_IDS = ['background', 'media', 'slide', 'props', 'lowerThird', 'messages', 'logo'] as const;
export type LayerId = (typeof LAYER_IDS)[number];

/** What a layer shows. */
export type LayerContent =
  | { kind: 'color'; color: string }
  /** On the lower-third layer it is a name strap, which has a style. */
  | { kind: 'text'; text: string; style?: LowerThirdStyle }
  | ImageContent
  | VideoContent
  | LiveContent
  | { kind: 'web'; url: string }
  | { kind: 'slide'; slide: DrawnSlide }
  | CountdownContent
  | { kind: 'clock'; format: '12h' | '24h' }
  | MessageContent;

export interface ImageContent {
  kind: 'image';
  mediaUrl: string;
  /** The file's. */
  name: string;
  fit: 'contain' | 'cover';
  transform?: PictureTransform;
  /** By output id; goes before the shared one. Never empty. */
  perOutput?: Record<string, PictureTransform>;
}

export interface VideoContent {
  kind: 'video';
  mediaUrl: string;
  /** The file's. */
  name: string;
  fit: 'contain' | 'cover';
  loop: boolean;
  play?: PlaySettings;
}

/** A camera, another computer's picture over the network, or a phone's screen. */
export interface LiveContent {
  kind: 'live';
  source: 'device' | 'ndi' | 'cast';
  id: string;
  name: string;
  fit: 'contain' | 'cover';
}

export interface CountdownContent {
  kind: 'countdown';
  /** In ms since 1970. */
  endsAt: number;
  label: string;
  fullscreen: boolean;
  /** Milliseconds, only while it is paused. */
  pausedLeft?: number;
}

export type LayerState = Record<LayerId, LayerContent | null>;

/** What one output's page draws: the live layers as this output shows them. */
export type OutputLayers = Record<LayerId, OutputContent | null>;

export type OutputContent = LayerContent & {
  /** Of what can sound: whether this output plays it, and how loud, from 0 to 1. */
  audible?: boolean;
  gain?: number;
  /** When a video or a ticker went live, in ms since 1970: a page that opens later goes on from where it is. */
  startedAt?: number;
  transport?: VideoTransport;
};

/** Where the operator moved or paused a live video. */
export interface VideoTransport {
  paused: boolean;
  /** Seconds into the file. */
  at: number;
  /** When he did it, in ms since 1970. */
  since: number;
}

export const emptyLayers = (): LayerState => ({
  background: null,
  media: null,
  slide: null,
  props: null,
  lowerThird: null,
  messages: null,
  logo: null,
});

export function cleanLayerId(value: unknown): LayerId {
  const id = LAYER_IDS.find((known) => known === value);
  if (!id) throw new Error(`Unknown layer ${String(value)}`);
  return id;
}

/** Fields in another order count as another content. */
export const sameContent = (one: LayerContent | null, other: LayerContent | null): boolean => JSON.stringify(one) === JSON.stringify(other);
