import { DevTools, type DevToolsNeeds } from './DevTools.ts';
import type { Area } from './desktop.ts';
import { Session } from './Session.ts';

/** By this name a start script finds the function that reaches `told`; it takes the name out of its page at once. */
export const BINDING = 'orvellaShell';
/** The browser opens this one by itself when it starts. */
export const FIRST_WINDOW = 'http://studio.localhost/';
/** The hall does not wait longer for a window without tabs than for its picture. */
const FILLS_WITHIN_MS = 1000;
/** Nothing would hide the tabs of a window that fills no display, and a slow computer needs its time. */
const OPENS_WITHIN_MS = 15_000;

export interface BrowserNeeds extends DevToolsNeeds {
  /** Runs before the scripts of every page. */
  startScript: string;
  /** What the studio is told when it asks whether the system is dark. */
  theme(): 'dark' | 'light';
  /** A window has its address; false: nobody of ours opened it, and it closes again. */
  onWindow(window: Session, address: string): boolean;
  onFrame(frame: Session, name: string): void;
}

/** One run of the browser: finds its windows and the frames in them, and makes each ready before its first script. */
export class Browser {
  readonly #needs: BrowserNeeds;
  readonly #devTools: DevTools;
  readonly #sessions = new Map<string, Session>();
  #studio: Session | null = null;
  /** The windows that are to come, by address, and who waits for them. */
  readonly #awaited = new Map<string, () => void>([[FIRST_WINDOW, () => {}]]);
  readonly send: DevTools['send'];

  constructor(needs: BrowserNeeds) {
    this.#needs = needs;
    this.#devTools = new DevTools(needs);
    this.send = this.#devTools.send.bind(this.#devTools);
    this.#devTools.on('Target.targetCrashed', undefined, ({ targetId, status, errorCode }) =>
      this.#sessions.get(targetId)?.emit('crashed', status, errorCode),
    );
    this.#devTools.on('Target.targetDestroyed', undefined, ({ targetId }) => {
      this.#sessions.get(targetId)?.emit('closed');
      this.#sessions.delete(targetId);
    });
    this.#meet(undefined, (window, address) => {
      if (address === FIRST_WINDOW) {
        this.#studio = window;
        this.tellTheme();
      }
      const come = this.#awaited.get(address);
      this.#awaited.delete(address);
      come?.();
      // Asked for twice, a window may come twice.
      if (!come || !needs.onWindow(window, address)) window.close();
    });
    const filter = [{ type: 'page' }];
    const attach = { autoAttach: true, waitForDebuggerOnStart: true, flatten: true, filter };
    Promise.all([this.send('Target.setDiscoverTargets', { discover: true }), this.send('Target.setAutoAttach', attach)]).catch(() => {});
  }

  /** Opened by the page of another window, a new one has no tabs. Where no page answers it has some, which full screen hides. */
  async open(address: string, { size: { width, height }, at }: Area, opener: Session, fills: boolean): Promise<void> {
    const place = `width=${width},height=${height}${at ? `,left=${at.x},top=${at.y}` : ''}`;
    const come = new Promise<true>((resolve) => this.#awaited.set(address, () => resolve(true)));
    const late = new Promise<false>((resolve) => setTimeout(resolve, fills ? FILLS_WITHIN_MS : OPENS_WITHIN_MS, false));
    // A page that is just being left may open the window and not say so: only the window itself counts.
    void opener.run(`void open(${JSON.stringify(address)}, '_blank', 'popup,noopener,${place}')`);
    if (await Promise.race([come, late])) return;
    await this.send('Target.createTarget', { url: address, newWindow: true, width, height, ...(at && { left: at.x, top: at.y }) });
  }

  /** After a change of the theme. The screens stay dark: what they show may have a light look of its own. */
  tellTheme(): void {
    this.#studio?.tellTheme(this.#needs.theme());
  }

  close(withinMs: number): void {
    this.send('Browser.close').catch(() => {});
    setTimeout(() => this.kill(), withinMs).unref();
  }

  kill(): void {
    this.#devTools.kill();
  }

  /** Every document that starts under this session; its address and name are known just before its first script runs. */
  #meet(parent: string | undefined, take: (met: Session, address: string, name: string) => void): void {
    this.#devTools.on('Target.attachedToTarget', parent, ({ sessionId, targetInfo }) => {
      if (targetInfo.type === 'worker') {
        // It stands still like everything that starts under a session.
        this.#devTools.send('Runtime.runIfWaitingForDebugger', undefined, sessionId).catch(() => {});
        return;
      }
      const session = new Session(this.#devTools, sessionId, targetInfo.targetId);
      this.#sessions.set(session.target, session);
      session.on('closed', () => this.#devTools.forget(sessionId));
      this.#meet(sessionId, (frame, _address, name) => this.#needs.onFrame(frame, name));
      // A window that opens is white until its page draws. This holds also for the page that comes after a crash.
      if (!parent) session.tell('Emulation.setDefaultBackgroundColorOverride', { color: { r: 0, g: 0, b: 0, a: 1 } });
      session.prepare(this.#needs.startScript, BINDING);
      if (targetInfo.url) return take(session, targetInfo.url, '');
      const first = session.on('document', (address, name) => {
        first();
        take(session, address, name);
      });
    });
  }
}
