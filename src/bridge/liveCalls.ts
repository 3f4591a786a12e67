import { IPC, type Messages, type Pushes } from './channels.ts';
import type { Link } from './Link.ts';

/** What a page needs to show sources that move: the studio's monitors and the outputs ask in the same way. */
export type LiveCalls = ReturnType<typeof liveCalls>;

export const liveCalls = (link: Link) => ({
  openLive: (...view: Parameters<Messages[typeof IPC.openLive]>) => link.send(IPC.openLive, ...view),
  openWeb: (...view: Parameters<Messages[typeof IPC.openWeb]>) => link.send(IPC.openWeb, ...view),
  onLivePort: (listener: Pushes[typeof IPC.livePort]) => link.on(IPC.livePort, listener),
  castSignal: (...signal: Parameters<Messages[typeof IPC.castSignal]>) => link.send(IPC.castSignal, ...signal),
  onCastSignal: (listener: Pushes[typeof IPC.castSignal]) => link.on(IPC.castSignal, listener),
});
