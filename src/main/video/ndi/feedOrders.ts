import type { FeedNews, FeedStart } from '../../../desktop/desktop.ts';
import type { Words } from '../../base/words.ts';

/** What the main process wants of the process that sends an output to the network. */
export type NdiFeedOrder =
  | { kind: 'load'; start: FeedStart }
  /** The page's process, by force. */
  | { kind: 'end' }
  /** Whether what the page paints counts as the output's picture. Until then the last one that did goes on. */
  | { kind: 'pass'; passes: boolean }
  | { kind: 'mute'; muted: boolean };

export type NdiFeedNews =
  | { kind: 'page'; news: FeedNews }
  | { kind: 'connections'; count: number }
  /** Nothing is sent any more; `started` says whether anything was. */
  | { kind: 'failed'; started: boolean; why: Words };
