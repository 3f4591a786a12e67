import { setTimeout as wait } from 'node:timers/promises';
import { joinXServer, type XServer } from './joinXServer.ts';

/** Requests of the X protocol. */
const CHANGE_PROPERTY = 18;
const SEND_EVENT = 25;
/** A name that every server knows by this number: the window that a dialog belongs to. */
const TRANSIENT_FOR = 68;
const MESSAGE = 33;
const IN_BYTES = 8;
const IN_FOURS = 32;
/** Whoever manages the windows listens for these on the root. */
const TO_MANAGER = 0x18_0000;
const ADD = 1;
const BY_PROGRAM = 1;
const LOOK_EVERY_MS = 100;
const THERE_WITHIN_MS = 30_000;

/**
 * Takes the windows of this title out of the taskbar. The browser has no word for it, and only an X server takes it from somebody else
 * than the window's owner: on other systems they stay there.
 */
export const leaveTaskbar = (title: string, display: string): Promise<void> => whenThere(display, (x) => windowsTitled(x, title), hide);

/** The browser calls every dialog for files the same. This one belongs to the window `owner`, until the signal comes. */
export const titleDialog = (title: string, owner: string, display: string, closed: AbortSignal): Promise<void> =>
  whenThere(
    display,
    (x) => dialogsOf(x, owner),
    async (x, dialog) => {
      const text = Buffer.from(title);
      x.tell(CHANGE_PROPERTY, 0, dialog, await x.atom('_NET_WM_NAME'), await x.atom('UTF8_STRING'), IN_BYTES, text.length, text);
    },
    closed,
  );

/** The browser opens and names its windows when it finds the time. */
async function whenThere(
  display: string,
  find: (x: XServer) => Promise<number[]>,
  change: (x: XServer, window: number) => Promise<void>,
  stop?: AbortSignal,
): Promise<void> {
  const x = await joinXServer(display);
  try {
    for (const until = Date.now() + THERE_WITHIN_MS; Date.now() < until && !stop?.aborted; await wait(LOOK_EVERY_MS)) {
      const windows = await find(x);
      for (const window of windows) await change(x, window);
      if (windows.length > 0) return;
    }
  } finally {
    await x.leave();
  }
}

export async function windowsTitled(x: XServer, title: string): Promise<number[]> {
  const name = await x.atom('_NET_WM_NAME');
  return windowsWith(x, async (window) => (await x.text(window, name)) === title);
}

async function dialogsOf(x: XServer, owner: string): Promise<number[]> {
  const owners = await windowsTitled(x, owner);
  return windowsWith(x, async (window) => (await x.list(window, TRANSIENT_FOR)).some((one) => owners.includes(one)));
}

async function windowsWith(x: XServer, fits: (window: number) => Promise<boolean>): Promise<number[]> {
  const found: number[] = [];
  for (const window of await x.list(x.root, await x.atom('_NET_CLIENT_LIST'))) {
    // It may have closed meanwhile.
    if (await fits(window).catch(() => false)) found.push(window);
  }
  return found;
}

const hide = async (x: XServer, window: number): Promise<void> =>
  askManager(x, window, '_NET_WM_STATE', ADD, await x.atom('_NET_WM_STATE_SKIP_TASKBAR'), 0, BY_PROGRAM);

/** As a taskbar does. */
export async function askManager(x: XServer, window: number, request: string, ...data: number[]): Promise<void> {
  const event = Buffer.alloc(32);
  event.set([MESSAGE, IN_FOURS]);
  for (const [n, value] of [window, await x.atom(request), ...data].entries()) event.writeUInt32LE(value, 4 + 4 * n);
  x.tell(SEND_EVENT, 0, x.root, TO_MANAGER, event);
}
