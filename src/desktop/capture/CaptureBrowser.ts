import { createHash, randomUUID } from 'node:crypto';
import { once } from 'node:events';
import { type WebSocket, WebSocketServer } from 'ws';
import { type LiveFrame, readFrame } from '../../shared/video/liveFrame.ts';
import type { DevTools } from '../DevTools.ts';
import type { Size } from '../desktop.ts';
import { Session } from '../Session.ts';
import { WindowlessBrowser } from '../WindowlessBrowser.ts';
import { CapturedPage } from './CapturedPage.ts';
import { captureSwitches } from './captureSwitches.ts';

/**
 * Runs in a world of its own, where no page can see or change it: a link that is no web page would start a program of this computer, in front
 * of the studio. What the frames of a page lead to is held back by the extension.
 */
const STAY_ON_THE_WEB = `navigation.addEventListener('navigate', (event) => {
  if (!/^(https?|about|blob|data|javascript):/i.test(event.destination.url)) event.preventDefault();
})`;

/**
 * The list that a menu of a page opens is a window of its own, which no picture shows. In this look it stands in the page, and the menu has it
 * from the first press on.
 */
const SHOW_LISTS = `const look = new CSSStyleSheet();
look.replaceSync('::picker(select) { appearance: base-select !important }');
document.adoptedStyleSheets.push(look);
for (const press of ['mousedown', 'keydown']) addEventListener(press, ({ target }) => {
  if (target instanceof HTMLSelectElement && !target.multiple && target.size < 2) target.style.setProperty('appearance', 'base-select', 'important');
}, true)`;

/** Nearly black, until the first document comes: white would be seen. Its green tells by which rule colours are mixed. */
const PROBE = { r: 0, g: 32, b: 0, a: 1 };
/** It has 36 by BT.709 and 32 by BT.601. */
const PROBE_BRIGHTNESS = 34;

export interface CaptureBrowserNeeds {
  program: string;
  /** The browser's own folder: who has signed in to a page stays so. Only one browser at a time can have it. */
  profile: string;
  /** The folder of the built extension that takes the pictures. */
  extension: string;
  environment: Record<string, string>;
  size: Size;
  /** It has ended by itself, with all its pages. */
  onEnd(why: string): void;
}

/** A browser without windows, whose pages are seen elsewhere. */
export class CaptureBrowser {
  readonly #needs: CaptureBrowserNeeds;
  readonly #browser: WindowlessBrowser;
  readonly #devTools: DevTools;
  readonly #server = new WebSocketServer({ host: '127.0.0.1', port: 0, perMessageDeflate: false, maxPayload: 64 * 1024 * 1024 });
  /** By their targets. */
  readonly #sessions = new Map<string, Session>();
  /** By their token. */
  readonly #pictures = new Map<string, (socket: WebSocket) => void>();
  readonly #extension: string;
  readonly #ready: Promise<unknown>;

  constructor(needs: CaptureBrowserNeeds) {
    this.#needs = needs;
    this.#extension = extensionId(needs.extension);
    const switches = captureSwitches({ ...needs, extension: this.#extension, asRoot: process.getuid?.() === 0 });
    this.#browser = new WindowlessBrowser({ ...needs, switches });
    this.#devTools = this.#browser.devTools;
    void this.#browser.ended.then(() => this.#server.close());
    this.#devTools.on('Target.attachedToTarget', undefined, ({ sessionId, targetInfo }) => {
      const { targetId, openerId } = targetInfo;
      this.#prepare(sessionId);
      // Opened by a page: that one goes there itself.
      if (openerId) return void this.#devTools.send('Target.closeTarget', { targetId }).catch(() => {});
      this.#sessions.set(targetId, new Session(this.#devTools, sessionId, targetId));
    });
    this.#devTools.on('Target.detachedFromTarget', undefined, ({ sessionId, targetId = '' }) => {
      this.#sessions.delete(targetId);
      this.#devTools.forget(sessionId);
    });
    this.#server.on('connection', (socket, { url, headers }) => {
      const token = url?.slice(1) ?? '';
      const take = this.#pictures.get(token);
      this.#pictures.delete(token);
      if (take && headers.origin === `chrome-extension://${this.#extension}`) take(socket);
      else socket.terminate();
    });
    this.#ready = Promise.all([
      once(this.#server, 'listening'),
      this.#devTools.send('Extensions.loadUnpacked', { path: needs.extension }),
      this.#devTools.send('Browser.setDownloadBehavior', { behavior: 'deny' }),
      this.#devTools.send('Target.setDiscoverTargets', { discover: true }),
      this.#devTools.send('Target.setAutoAttach', {
        autoAttach: true,
        waitForDebuggerOnStart: true,
        flatten: true,
        filter: [{ type: 'page' }],
      }),
    ]);
    // Whoever opens a page hears of it.
    this.#ready.catch(() => {});
  }

  /** A page that shows nothing yet. */
  async open(): Promise<CapturedPage> {
    await this.#ready;
    const { width, height } = this.#needs.size;
    const blank = `about:blank#${randomUUID()}`;
    const page = await this.#target(blank);
    page.tell('Emulation.setDefaultBackgroundColorOverride', { color: PROBE });
    const { windowId } = await this.#devTools.send('Browser.getWindowForTarget', { targetId: page.target });
    await this.#devTools.send('Browser.setContentsSize', { windowId, width, height });

    const token = randomUUID();
    const pictures = new Promise<WebSocket>((resolve) => this.#pictures.set(token, resolve));
    const address = this.#server.address();
    const port = typeof address === 'object' ? address?.port : null;
    const query = new URLSearchParams({ page: blank, socket: `ws://127.0.0.1:${port}/${token}`, width: `${width}`, height: `${height}` });
    const capture = await this.#target(`chrome-extension://${this.#extension}/capture.html?${query}`);
    const failed = new Promise<never>((_, reject) => {
      capture.hear('Runtime.exceptionThrown', ({ exceptionDetails: { exception, text } }) =>
        reject(new Error(exception?.description ?? text)),
      );
    });
    capture.tell('Runtime.enable');
    const socket = await Promise.race([pictures, failed]);
    socket.binaryType = 'arraybuffer';
    // Of the blank page. Until it is there, the capture would lose a page that goes somewhere.
    const [first] = await Promise.race([once(socket, 'message'), failed]);
    socket.send('');
    return new CapturedPage({
      devTools: this.#devTools,
      page,
      capture,
      pictures: socket,
      blank,
      mixesOldWay: mixesOldWay(readFrame(first)),
    });
  }

  /** What its pages have stored is on the disk when this resolves. */
  close(): Promise<void> {
    return this.#browser.close();
  }

  async #target(url: string): Promise<Session> {
    // In a window of its own: only the page in front is drawn.
    const { targetId } = await this.#devTools.send('Target.createTarget', { url, newWindow: true });
    const session = this.#sessions.get(targetId);
    if (!session) throw new Error('The browser opened no page');
    return session;
  }

  /** Every page, and every frame that has a process of its own. Sent in one go: some answers come only after it runs. */
  #prepare(session: string): void {
    const tell: DevTools['send'] = (method, params) => this.#devTools.send(method, params, session);
    const filter = [{ type: 'iframe' }];
    this.#devTools.on('Target.attachedToTarget', session, ({ sessionId }) => this.#prepare(sessionId));
    this.#devTools.on('Target.detachedFromTarget', session, ({ sessionId }) => this.#devTools.forget(sessionId));
    Promise.all([
      tell('Page.enable'),
      tell('Page.addScriptToEvaluateOnNewDocument', { source: STAY_ON_THE_WEB, worldName: 'orvella' }),
      tell('Page.addScriptToEvaluateOnNewDocument', { source: SHOW_LISTS, worldName: 'orvella' }),
      tell('Target.setAutoAttach', { autoAttach: true, waitForDebuggerOnStart: true, flatten: true, filter }),
      tell('Runtime.runIfWaitingForDebugger'),
    ]).catch(() => {});
  }
}

/** Without a graphics card the browser mixes colours by BT.601, and says BT.709 all the same. */
function mixesOldWay({ fourCC, data }: LiveFrame): boolean {
  const [brightness = 0] = data;
  return fourCC === 'I420' && brightness < PROBE_BRIGHTNESS;
}

/** As the browser makes it of an extension's folder, in the letters of its system. It writes a drive as a capital, a terminal may not. */
function extensionId(folder: string): string {
  const named = folder.replace(/^[a-z]:/, (drive) => drive.toUpperCase());
  const path = Buffer.from(named, process.platform === 'win32' ? 'utf16le' : 'utf8');
  const digits = createHash('sha256').update(path).digest('hex').slice(0, 32);
  return digits.replace(/./g, (digit) => String.fromCharCode('a'.charCodeAt(0) + Number.parseInt(digit, 16)));
}
