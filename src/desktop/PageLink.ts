import type { Off } from './desktop.ts';

/** In the page: what the bridge script gets and no other script can reach. */
export interface PageLink {
  /** Fails with the words of the answering side alone. */
  call(channel: string, ...args: unknown[]): Promise<unknown>;
  send(channel: string, ...args: unknown[]): void;
  on(channel: string, listener: (...values: unknown[]) => void): Off;
  /**
   * Where files that were dropped or chosen lie on this computer, in their order; those that lie nowhere are left out. It takes a moment,
   * and what a drop brought is gone by then: copy the list of its files first.
   */
  pathsOf(files: readonly File[]): Promise<string[]>;
}
