import { setTimeout as wait } from 'node:timers/promises';
import { joinXServer, type XServer } from './joinXServer.ts';

const SEND_EVENT = 25;
const MESSAGE = 33;
const IN_FOURS = 32;
/** Whoever manages the windows listens for these on the root. */
const TO_MANAGER = 0x18_0000;
const ADD = 1;
const BY_PROGRAM = 1;
const LOOK_EVERY_MS = 200;
const TITLED_WITHIN_MS = 5000;

/**
 * Takes the windows of this title out of the taskbar. The browser has no word for it, and only an X server takes it from somebody else
 * than the window's owner: on other systems they stay there.
 */
export async function leaveTaskbar(title: string, display: string): Promise<void> {
  const x = await joinXServer(display);
  try {
    // The browser passes a new title on when it finds the time.
    for (const until = Date.now() + TITLED_WITHIN_MS; Date.now() < until; await wait(LOOK_EVERY_MS)) {
      const windows = await windowsTitled(x, title);
      for (const window of windows) await hide(x, window);
      if (windows.length > 0) return;
    }
  } finally {
    await x.leave();
  }
}

export async function windowsTitled(x: XServer, title: string): Promise<number[]> {
  const name = await x.atom('_NET_WM_NAME');
  const found: number[] = [];
  for (const window of await x.list(x.root, await x.atom('_NET_CLIENT_LIST'))) {
    // It may have closed meanwhile.
    const itsTitle = await x.text(window, name).catch(() => null);
    if (itsTitle === title) found.push(window);
  }
  return found;
}

async function hide(x: XServer, window: number): Promise<void> {
  const state = await x.atom('_NET_WM_STATE');
  const data = [ADD, await x.atom('_NET_WM_STATE_SKIP_TASKBAR'), 0, BY_PROGRAM, 0];
  const event = Buffer.alloc(32);
  event.set([MESSAGE, IN_FOURS]);
  for (const [n, value] of [window, state, ...data].entries()) event.writeUInt32LE(value, 4 + 4 * n);
  x.tell(SEND_EVENT, 0, x.root, TO_MANAGER, event);
}
