import type { Command } from '../shared/app/commands.ts';
import type { CaptionLine } from '../shared/listening/captions.ts';
import type { MicSource, MicState } from '../shared/listening/microphone.ts';
import type { OutputKey, OutputStats, OutputVideoState } from '../shared/outputs/pageReports.ts';
import type { StageFeed } from '../shared/outputs/stageFeed.ts';
import type { LayerId, OutputLayers } from '../shared/show/layers.ts';
import type { ShowState } from '../shared/show/showState.ts';
import type { BrowserInput } from '../shared/video/browserInput.ts';
import type { CastSignal } from '../shared/video/castSignal.ts';
import type { StateChanges, StateSnapshot } from './state.ts';

/** The channels between the main process and its pages, the same on both sides. */
export const IPC = {
  state: 'orv:state',
  getState: 'orv:get-state',
  show: 'orv:show',
  getShow: 'orv:get-show',
  call: 'orv:call',
  menu: 'orv:menu',
  warning: 'orv:warning',
  logError: 'orv:log:error',
  logInfo: 'orv:log:info',
  outputLayers: 'orv:output:layers',
  outputRedraw: 'orv:output:redraw',
  outputGetLayers: 'orv:output:get-layers',
  outputReady: 'orv:output:ready',
  outputBeat: 'orv:output:beat',
  outputPause: 'orv:output:pause',
  outputStats: 'orv:output:stats',
  outputLevel: 'orv:output:level',
  outputEscape: 'orv:output:escape',
  outputKey: 'orv:output:key',
  outputMediaEnded: 'orv:output:media-ended',
  audioLevels: 'orv:audio:levels',
  stage: 'orv:stage',
  getStage: 'orv:stage:get',
  openLive: 'orv:live:open',
  livePort: 'orv:live:port',
  openWeb: 'orv:web:open',
  browserInput: 'orv:web:input',
  castSignal: 'orv:cast:signal',
  aiAudio: 'orv:ai:audio',
  aiMic: 'orv:ai:mic',
  caption: 'orv:caption',
  getCaptions: 'orv:caption:get',
} as const;

/** A page asks and waits for the answer. */
export interface Requests {
  [IPC.getState](): StateSnapshot;
  [IPC.getShow](): ShowState;
  [IPC.call](method: string, ...args: unknown[]): unknown;
  [IPC.outputGetLayers](): OutputLayers;
  [IPC.getStage](): StageFeed;
  /** Those heard lately, the oldest first. */
  [IPC.getCaptions](): CaptionLine[];
}

/** A page tells the main process. */
export interface Messages {
  [IPC.logError](problem: string): void;
  [IPC.logInfo](line: string): void;
  [IPC.outputReady](): void;
  [IPC.outputBeat](video: OutputVideoState): void;
  /** Milliseconds for which the page may stay silent. */
  [IPC.outputPause](ms: number): void;
  [IPC.outputStats](stats: OutputStats): void;
  /** By its name in the sound mix; from 0 to 1. */
  [IPC.outputLevel](source: string, level: number): void;
  [IPC.outputEscape](): void;
  [IPC.outputKey](key: OutputKey): void;
  [IPC.outputMediaEnded](layer: LayerId, mediaUrl: string): void;
  /** The page wants to show this network source, in the view of this id; `livePort` answers. */
  [IPC.openLive](sourceId: string, viewId: string): void;
  /** The same for a web page. */
  [IPC.openWeb](url: string, viewId: string): void;
  /** For the web page on Live. */
  [IPC.browserInput](input: BrowserInput): void;
  [IPC.castSignal](signal: CastSignal): void;
  /** 100 ms of a microphone, which ended at that time. */
  [IPC.aiAudio](source: MicSource, chunk: Float32Array, at: number): void;
  [IPC.aiMic](source: MicSource, state: MicState): void;
}

/** The main process tells a page. */
export interface Pushes {
  /** Once a turn of the loop, with all that it changed. */
  [IPC.state](changes: StateChanges): void;
  [IPC.show](show: ShowState): void;
  [IPC.menu](command: Command): void;
  /** What was left out of something that was done all the same, in words for the operator. */
  [IPC.warning](text: string): void;
  [IPC.outputLayers](layers: OutputLayers): void;
  [IPC.outputRedraw](): void;
  /** By source; empty once when the sound has ended. */
  [IPC.audioLevels](levels: Record<string, number>): void;
  [IPC.stage](feed: StageFeed): void;
  /** The view may open one socket with this token: its pictures come there. */
  [IPC.livePort](viewId: string, token: string): void;
  [IPC.castSignal](signal: CastSignal): void;
  [IPC.caption](line: CaptionLine): void;
}
