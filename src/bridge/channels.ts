import type { OutputStats, OutputVideoState } from '../shared/outputs/pageReports.ts';
import type { OutputLayers } from '../shared/show/layers.ts';
import type { StateSnapshot } from './state.ts';

/** The channels between the main process and its pages, the same on both sides. */
export const IPC = {
  state: 'orv:state',
  getState: 'orv:get-state',
  call: 'orv:call',
  logError: 'orv:log:error',
  outputLayers: 'orv:output:layers',
  outputGetLayers: 'orv:output:get-layers',
  outputReady: 'orv:output:ready',
  outputBeat: 'orv:output:beat',
  outputPause: 'orv:output:pause',
  outputStats: 'orv:output:stats',
} as const;

/** A page asks and waits for the answer. */
export interface Requests {
  [IPC.getState](): StateSnapshot;
  [IPC.call](method: string, ...args: unknown[]): unknown;
  [IPC.outputGetLayers](): OutputLayers;
}

/** A page tells the main process. */
export interface Messages {
  [IPC.logError](problem: string): void;
  [IPC.outputReady](): void;
  [IPC.outputBeat](video: OutputVideoState): void;
  /** Milliseconds for which the page may stay silent. */
  [IPC.outputPause](ms: number): void;
  [IPC.outputStats](stats: OutputStats): void;
}

/** The main process tells a page. */
export interface Pushes {
  [IPC.state](state: StateSnapshot): void;
  [IPC.outputLayers](layers: OutputLayers): void;
}
