import { BINDING } from '../Browser.ts';
import type { DevTools } from '../DevTools.ts';
import type { FeedNews, FeedStart, Size } from '../desktop.ts';
import { endReason } from '../endReason.ts';
import { WITHOUT_NETWORK } from '../everySwitch.ts';
import { PERMISSIONS } from '../permissions.ts';
import { Session } from '../Session.ts';
import { WindowlessBrowser } from '../WindowlessBrowser.ts';
import { windowlessSwitches } from '../windowlessSwitches.ts';

/** The browser would paint twice as often as anybody sees it. */
const PAINTS_EVERY_MS = 33;

const rest = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

export interface FeedBrowserNeeds {
  program: string;
  /** The browser's own folder. */
  profile: string;
  environment: Record<string, string>;
  /** Where the names of our pages lead. */
  port: number;
  size: Size;
  /** Nothing lies behind the page, else black. */
  transparent: boolean;
  onNews(news: FeedNews): void;
  /** A picture of the watched page. Its colours are premultiplied. The next one comes when this has resolved. */
  onPaint(png: Buffer): Promise<void>;
  /** It has ended by itself. */
  onEnd(why: string): void;
}

/** A browser without windows or sound, for one page of ours and its pictures. */
export class FeedBrowser {
  readonly #needs: FeedBrowserNeeds;
  readonly #browser: WindowlessBrowser;
  readonly #devTools: DevTools;
  #page: Session | null = null;
  /** The page whose pictures are taken. */
  #watched: Session | null = null;
  /** Pictures are worked off one after the other. */
  #painted: Promise<void> = Promise.resolve();
  /** The browser waits for its answers. */
  #answered: Promise<unknown> = this.#painted;
  #loads = 0;

  constructor(needs: FeedBrowserNeeds) {
    this.#needs = needs;
    this.#browser = new WindowlessBrowser({
      ...needs,
      switches: [
        ...windowlessSwitches({ ...needs, asRoot: process.getuid?.() === 0 }),
        `--host-resolver-rules=MAP *.localhost:80 127.0.0.1:${needs.port}`,
        '--disable-audio-output',
        WITHOUT_NETWORK,
        '--deny-permission-prompts',
        'about:blank',
      ],
    });
    this.#devTools = this.#browser.devTools;
    this.#devTools.on('Target.targetCrashed', undefined, ({ targetId, status }) => {
      if (targetId === this.#page?.target) needs.onNews({ kind: 'gone', reason: endReason(status) });
    });
    this.#devTools.send('Target.setDiscoverTargets', { discover: true }).catch(() => {});
  }

  /** Always a new page; the one before it is gone. */
  async load({ address, script }: FeedStart): Promise<void> {
    const { size, transparent, onNews, onPaint } = this.#needs;
    this.#page?.close();
    const load = ++this.#loads;
    const { targetId } = await this.#devTools.send('Target.createTarget', { url: 'about:blank', newWindow: true });
    const { sessionId } = await this.#devTools.send('Target.attachToTarget', { targetId, flatten: true });
    const page = new Session(this.#devTools, sessionId, targetId);
    if (load !== this.#loads) return page.close();
    this.#page = page;
    // Its workers stand still like everything that starts under a session.
    page.hear('Target.attachedToTarget', ({ sessionId: worker }) => {
      this.#devTools.send('Runtime.runIfWaitingForDebugger', undefined, worker).catch(() => {});
    });
    page.on('told', (about) => onNews({ kind: 'told', about }));
    page.on('loaded', () => onNews({ kind: 'loaded' }));
    page.on('document', (_address, _name, reached) => {
      if (!reached) onNews({ kind: 'failed', problem: `${address} could not be reached` });
    });
    page.hear('Page.screencastFrame', ({ data, sessionId: frame }) => {
      this.#painted = this.#painted.then(() => (page === this.#watched ? onPaint(Buffer.from(data, 'base64')) : undefined));
      this.#answered = Promise.all([this.#painted, this.#answered.then(() => rest(PAINTS_EVERY_MS))]);
      void this.#answered.then(() => page.tell('Page.screencastFrameAck', { sessionId: frame }));
    });
    page.tell('Emulation.setDeviceMetricsOverride', { ...size, deviceScaleFactor: 1, mobile: false });
    page.tell('Emulation.setDefaultBackgroundColorOverride', { color: { r: 0, g: 0, b: 0, a: transparent ? 0 : 1 } });
    this.#devTools.send('Browser.grantPermissions', { origin: new URL(address).origin, permissions: [...PERMISSIONS] }).catch(() => {});
    page.prepare(script, BINDING);
    page.navigate(address);
  }

  /** Takes pictures of the page as it is by now and at every change, or no more. A page that was loaded since then is not watched. */
  async watch(wanted: boolean): Promise<void> {
    const page = this.#page;
    if (wanted === (page === this.#watched)) return;
    this.#watched = wanted ? page : null;
    if (!wanted) return page?.tell('Page.stopScreencast');
    // What a page has drawn is not to be seen at once. This waits for it.
    await page?.ask('Page.captureScreenshot', { format: 'jpeg' }).catch(() => {});
    if (this.#watched === page) page?.tell('Page.startScreencast', { format: 'png' });
  }

  /** By force; `gone` follows. */
  end(): void {
    this.#page?.tell('Page.crash');
  }

  close(): Promise<void> {
    return this.#browser.close();
  }
}
