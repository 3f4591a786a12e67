import { IPC } from '../src/bridge/channels.ts';
import type { TestDesktop } from './TestDesktop.ts';

/** Holds back the answers to that call until it is let go. */
export function slowCall(desktop: TestDesktop, slow: string): () => void {
  let letGo = () => {};
  const wait = new Promise<void>((resolve) => {
    letGo = resolve;
  });
  const answer = desktop.answering(IPC.call);
  desktop.onCall(IPC.call, async (from, ...call) => {
    const answered = await answer(from, ...call);
    if (call[0] === slow) await wait;
    return answered;
  });
  return letGo;
}
