import { hideWhenDead } from './lifeline.ts';

interface Screens extends EventTarget {
  screens: { left: number; top: number }[];
}
declare global {
  interface Window {
    /** Where the browser has it and the page may use it. */
    getScreenDetails?(): Promise<Screens>;
  }
}

/** The page around an output's page. The shell calls these; it stays this small so that nothing in it can fail. */
const held = document.createElement('img');
held.alt = '';
held.hidden = true;
// Else the browser may draw the window once without the picture, when nothing covers it any more.
held.decoding = 'sync';
document.body.append(held);

// Focusing the element itself does nothing for a page that came after another.
const giveKeyboard = () => document.querySelector('iframe')?.contentWindow?.focus();
addEventListener('focus', giveKeyboard);

const functions = {
  /** The name lets the shell recognise the frame's process. */
  show(address: string, name: string): void {
    functions.takeOut();
    const frame = document.createElement('iframe');
    frame.name = name;
    frame.allow = 'autoplay; camera; fullscreen; microphone; midi; speaker-selection';
    frame.src = address;
    // The keys of a clicker are heard by the output's page alone.
    frame.onload = giveKeyboard;
    document.body.append(frame);
  },
  takeOut(): void {
    document.querySelector('iframe')?.remove();
  },
  /** Shown once it can be drawn, so that there is no empty moment between two pictures. */
  async hold(address: string): Promise<void> {
    const next = new Image();
    next.src = address;
    await next.decode();
    held.src = address;
    held.hidden = false;
  },
  /**
   * The window fills the display at this place. When that is unplugged, the system throws the window over the operator's display: it closes
   * itself, sooner than the shell could do it. The shell hears of it just before.
   */
  async fills(left: number, top: number): Promise<void> {
    const displays = await window.getScreenDetails?.();
    const own = displays?.screens.find((screen) => screen.left === left && screen.top === top);
    await new Promise<void>((lost) => {
      displays?.addEventListener('screenschange', () => {
        if (!own || displays.screens.includes(own)) return;
        lost();
        setTimeout(() => window.close());
      });
    });
  },
};
Object.assign(globalThis, functions);

hideWhenDead((page) => {
  const frame = document.querySelector('iframe');
  return frame?.contentWindow === page ? frame : null;
});

// The displays stay awake as long as the window is seen.
const stayAwake = () => {
  if (document.visibilityState === 'visible') navigator.wakeLock?.request('screen').catch(() => {});
};
document.addEventListener('visibilitychange', stayAwake);
stayAwake();
