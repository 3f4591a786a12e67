import type { Protocol } from 'devtools-protocol';
import type { Browser } from './Browser.ts';
import type { Area, Rect, Size, WindowEvents } from './desktop.ts';
import type { Events } from './Events.ts';
import type { Session } from './Session.ts';

const LOOK_EVERY_MS = 250;

interface Bounds extends Rect {
  minimised: boolean;
}

/** Where a window stands. The browser does not tell when the operator moves one, so it is asked. */
export class WindowPlace {
  readonly #events: Events<WindowEvents>;
  /** Called when the operator has let go of the window's edge, with its size. */
  readonly #onRest: (size: Size) => void;
  #bounds: Bounds = { x: 0, y: 0, width: 0, height: 0, minimised: false };
  #resized = false;
  #browser: Browser | null = null;
  #windowId = 0;
  #timer: NodeJS.Timeout | undefined;

  constructor(events: Events<WindowEvents>, onRest: (size: Size) => void) {
    this.#events = events;
    this.#onRest = onRest;
  }

  get bounds(): Rect {
    const { x, y, width, height } = this.#bounds;
    return { x, y, width, height };
  }

  get minimised(): boolean {
    return this.#bounds.minimised;
  }

  async join(browser: Browser, { target }: Session): Promise<void> {
    this.leave();
    this.#windowId = (await browser.send('Browser.getWindowForTarget', { targetId: target })).windowId;
    this.#browser = browser;
    this.#timer = setInterval(() => {
      browser.send('Browser.getWindowBounds', { windowId: this.#windowId }).then(
        ({ bounds }) => {
          const { left = 0, top = 0, width = 0, height = 0, windowState } = bounds;
          this.#see({ x: left, y: top, width, height, minimised: windowState === 'minimized' });
        },
        // Its end is told by the session.
        () => {},
      );
    }, LOOK_EVERY_MS);
  }

  leave(): void {
    clearInterval(this.#timer);
  }

  /** The browser takes the state of a window and its place only one after the other. */
  fill({ size: { width, height }, at }: Area): void {
    const { x, y } = at ?? { x: 0, y: 0 };
    this.#bounds = { x, y, width, height, minimised: false };
    this.#set({ windowState: 'normal' });
    this.#set({ left: x, top: y, width, height });
    this.#set({ windowState: 'fullscreen' });
  }

  /** In a frame of the system, with this much room inside it. */
  frame({ size: { width, height }, at }: Area): void {
    this.#set({ windowState: 'normal' });
    if (at) this.#set({ left: at.x, top: at.y });
    this.#browser?.send('Browser.setContentsSize', { windowId: this.#windowId, width, height }).catch(() => {});
  }

  restore(): void {
    if (this.#bounds.minimised) this.#set({ windowState: 'normal' });
  }

  async toggleFullScreen(): Promise<void> {
    const { bounds } = (await this.#browser?.send('Browser.getWindowBounds', { windowId: this.#windowId }).catch(() => null)) ?? {};
    if (bounds) this.#set({ windowState: bounds.windowState === 'fullscreen' ? 'normal' : 'fullscreen' });
  }

  #set(bounds: Protocol.Browser.Bounds): void {
    this.#browser?.send('Browser.setWindowBounds', { windowId: this.#windowId, bounds }).catch(() => {});
  }

  #see(next: Bounds): void {
    const last = this.#bounds;
    if (last.width === 0) {
      this.#bounds = next;
      return;
    }
    if (next.minimised !== last.minimised) this.#events.emit(next.minimised ? 'minimised' : 'restored');
    // A minimised window keeps the place to which it will come back.
    this.#bounds = next.minimised ? { ...last, minimised: true } : next;
    if (next.minimised) return;
    if (next.x !== last.x || next.y !== last.y) this.#events.emit('moved');
    const resized = next.width !== last.width || next.height !== last.height;
    if (resized) this.#events.emit('resized');
    else if (this.#resized) this.#onRest(next);
    this.#resized = resized;
  }
}
