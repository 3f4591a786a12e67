import type { CaptionLanguage, CaptionLine } from '../listening/captions.ts';
import type { LayerId, LayerState, VideoTransport } from '../show/layers.ts';
import type { ApiAction } from './actions.ts';
import type { ApiState } from './apiState.ts';

/** Before the path of all that phones, control apps and following computers ask for. What has no such path is the phone page. */
export const API_PREFIX = '/api/v1';

/** The socket of a device that shares its screen or camera. */
export const CAST_SOCKET = `${API_PREFIX}/cast`;

/** Closes the socket of a device that the operator has removed. */
export const UNPAIRED = 4401;

/** Captions are read as they are heard, in English, or translated. */
export type ReadingLanguage = 'en' | CaptionLanguage;

/** What a device sends on its socket, as JSON. */
export type RemoteRequest = {
  /** Comes back with the answer. */
  id?: string;
  /** The language that errors are worded in, as in an Accept-Language header. */
  lang?: string;
} & (
  | { type: 'action'; action: ApiAction; args?: Record<string, unknown> }
  /** Answered by the slides of that item, as `ApiSlide`s. */
  | { type: 'slides'; itemId: string }
  /** Answered by the `Setlist`. */
  | { type: 'setlist' }
  | { type: 'ping' }
  /** Null ends them. The answer is followed by the lines heard last. */
  | { type: 'captions'; language: ReadingLanguage | null }
  /** Has no answer: the layers come from then on. */
  | { type: 'follow' }
);

/** What a device is sent. Answers may overtake each other. */
export type RemoteMessage = StateMessage | ResultMessage | PongMessage | CaptionMessage | LayersMessage;

/** The first of every socket, then one after every change. */
export interface StateMessage {
  type: 'state';
  state: ApiState;
}

export type ResultMessage = { type: 'result'; id?: string } & ({ ok: true; data?: unknown } | { ok: false; error: string });

export interface PongMessage {
  type: 'pong';
  id?: string;
  /** This computer's clock, in ms since 1970, as all times here. */
  now: number;
}

/** A line comes again, with the same id, when it is heard better or translated. */
export interface CaptionMessage {
  type: 'caption';
  caption: CaptionLine;
  /** Of `text`, which is English until the translation is there. */
  language: ReadingLanguage;
  text: string;
}

/** For a computer that follows this one. */
export interface LayersMessage extends LayersNow {
  type: 'layers';
  sentAt: number;
}

/** What is live, with all that another computer needs to show the same. */
export interface LayersNow {
  layers: LayerState;
  /** When what a layer holds went live. */
  starts: Partial<Record<LayerId, number>>;
  /** Of videos that were moved or paused since. */
  transports: Partial<Record<LayerId, VideoTransport>>;
  /**
   * The running program in which they were changed, which is not this one while it follows another. A program that hears of its own change
   * leaves it alone: computers that follow each other in a ring come to rest.
   */
  origin: string;
}
