import type { Off } from '../desktop/desktop.ts';
import type { PageLink } from '../desktop/PageLink.ts';
import type { Messages, Pushes, Requests } from './channels.ts';

/** The page's link to the main process, knowing what travels on each channel. */
export interface Link extends PageLink {
  call<C extends keyof Requests>(channel: C, ...args: Parameters<Requests[C]>): Promise<ReturnType<Requests[C]>>;
  send<C extends keyof Messages>(channel: C, ...args: Parameters<Messages[C]>): void;
  on<C extends keyof Pushes>(channel: C, listener: Pushes[C]): Off;
}

// biome-ignore lint/plugin: what the main process sends is typed there, on the other end of the channel
export const typedLink = (link: PageLink): Link => link as Link;
