import type { Pace } from '../PictureWatcher.ts';

/** What one page of ours wants to see: the source of this name, whether it is on the network yet or not. */
export interface NdiView extends Pace {
  name: string;
}

/** What the main process hears of the process that receives pictures over the network. */
export type NdiInputNews = { kind: 'sources'; names: string[] } | { kind: 'log'; level: 'info' | 'warn' | 'error'; line: string };
