import type { MenuCommand } from '../shared/app/menuCommands.ts';
import type { OutputLayers } from '../shared/show/layers.ts';
import type { ShowState } from '../shared/show/showState.ts';
import type { StateSnapshot } from './state.ts';

/** The channels between the main process and its pages, the same on both sides. */
export const IPC = {
  state: 'orv:state',
  getState: 'orv:get-state',
  show: 'orv:show',
  getShow: 'orv:get-show',
  call: 'orv:call',
  menu: 'orv:menu',
  logError: 'orv:log:error',
  outputLayers: 'orv:output:layers',
  outputGetLayers: 'orv:output:get-layers',
  outputReady: 'orv:output:ready',
} as const;

/** A page asks and waits for the answer. */
export interface Requests {
  [IPC.getState](): StateSnapshot;
  [IPC.getShow](): ShowState;
  [IPC.call](method: string, ...args: unknown[]): unknown;
  [IPC.outputGetLayers](): OutputLayers;
}

/** A page tells the main process. */
export interface Messages {
  [IPC.logError](problem: string): void;
  [IPC.outputReady](): void;
}

/** The main process tells a page. */
export interface Pushes {
  [IPC.state](state: StateSnapshot): void;
  [IPC.show](show: ShowState): void;
  [IPC.menu](command: MenuCommand): void;
  [IPC.outputLayers](layers: OutputLayers): void;
}
