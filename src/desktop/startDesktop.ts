/*
 * Runs a page server and a browser, with one studio window and a set of output windows over them.
 * The browser reports a new window with its address, by which the studio or the right output joins
 * it. The session of the first window then serves the questions about displays and the opening of
 * outputs, so it must be there before them. When the browser ends unasked, the windows are told,
 * it is started again and the outputs are reopened, until it ends too often. Quitting closes the
 * windows and the browser before the server.
 */
import { join } from 'node:path';
import { accountKey } from './accountKey.ts';
import { Browser, FIRST_WINDOW } from './Browser.ts';
import { browserSwitches } from './browserSwitches.ts';
import { childEnvironment } from './childEnvironment.ts';
import { Displays } from './Displays.ts';
import type {
  Desktop,
  DesktopEvents,
  DesktopStart,
  Display,
  FeedOptions,
  FileChoice,
  FolderChoice,
  GraphicsReport,
  MenuEntry,
  OutputOptions,
  Question,
  SaveChoice,
  StudioOptions,
  Theme,
} from './desktop.ts';
import { Events } from './Events.ts';
import { FeedPage } from './feed/FeedPage.ts';
import { findBrowser } from './findPrograms.mjs';
import { chooseFolder, chooseSaveFile } from './folders.ts';
import { OutputWindow } from './OutputWindow.ts';
import { openAddress, openFolder, showFile } from './openers.ts';
import { type MediaAnswer, PageServer } from './PageServer.ts';
import { PageSockets } from './PageSockets.ts';
import { PageTheme } from './PageTheme.ts';
import { PictureSockets } from './PictureSockets.ts';
import { PERMISSIONS } from './permissions.ts';
import { readStartScript } from './readStartScript.ts';
import { relaunchAtExit } from './relaunch.ts';
import type { Session } from './Session.ts';
import { ShellPage } from './ShellPage.ts';
import { StudioWindow } from './StudioWindow.ts';
import { seal, unseal } from './sealed.ts';
import { systemTheme } from './systemTheme.ts';
import { watchSleep } from './watchSleep.ts';
import { leaveTaskbar, titleDialog } from './xWindows.ts';

const ENDS_WITHIN_MS = 2000;
/** More ends of the browser than this within a minute, and starting it again does not help. */
const MOST_RESTARTS = 3;
/** The browser waits for its own drawing process before it tells; by then the first windows should be open. */
const GRAPHICS_WITHIN_MS = 1000;
/**
 * Names of renderers that draw on the processor; compositing can be called enabled although one of
 * these does the work.
 */
const PLAYED_CARDS = /swiftshader|llvmpipe|softpipe|basic render/i;

/**
 * The server comes first: the start script carries its key, and the browser's switches carry its
 * port.
 */
export async function startDesktop(start: DesktopStart): Promise<Desktop> {
  const server = new PageServer({ pages: start.pages, shell: start.shell });
  await server.listen();
  const desktop = new ShellDesktop(start, server, await readStartScript({ ...start, key: server.key }));
  await desktop.launch();
  return desktop;
}

/** Windows, pages and displays over the machine's own browser. */
class ShellDesktop implements Desktop {
  readonly #start: DesktopStart;
  readonly #server: PageServer;
  readonly #startScript: string;
  readonly #sockets = new PageSockets({ logError: (line) => this.#start.log('error', line) });
  readonly #pictureSockets = new PictureSockets();
  readonly expectPictures = this.#pictureSockets.expect;
  readonly #events = new Events<DesktopEvents>();
  /**
   * Fields are set up in the order they are written, so #events and #sockets must stand above the
   * lines that bind their methods.
   */
  readonly on = this.#events.on.bind(this.#events);
  readonly onCall = this.#sockets.onCall.bind(this.#sockets);
  readonly onMessage = this.#sockets.onMessage.bind(this.#sockets);
  readonly #displays: Displays;
  readonly #studio: StudioWindow;
  readonly #outputs = new Set<OutputWindow>();
  readonly #quitListeners = new Set<() => 'hold' | undefined>();
  readonly #theme = new PageTheme({ system: () => systemTheme(this.childEnvironment()), onChange: () => this.#browser?.tellTheme() });
  #accountKey: Uint8Array | null = null;
  #browser: Browser | null = null;
  #session: Session | null = null;
  /**
   * Goes up with each openOutput and into the window's address, so that two windows opened with
   * the same id still have different addresses.
   */
  #lastWindow = 0;
  /**
   * When the browser ended during the last minute, in milliseconds, the latest end last.
   */
  #restarts: number[] = [];
  #launched = false;
  #quitting = false;
  #startsAgain = false;
  readonly #notTold = (error: Error) => this.#start.log('warn', `The window manager was not told: ${error.message}`);
  hasGraphicsCard = true;

  constructor(start: DesktopStart, server: PageServer, script: string) {
    this.#start = start;
    this.#server = server;
    this.#startScript = script;
    server.onSocket('socket', (...upgrade) => void this.#sockets.take(...upgrade));
    server.onSocket('pictures', this.#pictureSockets.take);
    // Answered for a shell page only; any other page that calls gets an empty list.
    this.#sockets.onCall('shell:paths', (page, place) => (page instanceof ShellPage ? page.paths(String(place)) : []));
    start.claim?.onSecondStart(() => this.#studio.front());
    this.#displays = new Displays({
      file: join(start.folder, 'displays.json'),
      // Null while there is no session, as between two browsers, and also when the question fails.
      screens: async () => {
        const told = await this.#session?.ask('Emulation.getScreenInfos').catch(() => null);
        return told?.screenInfos ?? null;
      },
      onChange: (kind, display, changed) => this.#displayChanged(kind, display, changed),
    });
    this.#studio = new StudioWindow({
      addressOf: (name, page) => server.address(name, page),
      displays: () => this.displays(),
      page: this.#pageNeeds('studio'),
      quit: () => this.quit(),
      // Without the session, #open asks for no more windows.
      onClosed: () => {
        this.#session = null;
      },
    });
  }

  displays(): Display[] {
    return this.#displays.list();
  }

  knowsDisplay(id: number): boolean {
    return this.#displays.knows(id);
  }

  openStudio(options: StudioOptions): StudioWindow {
    return this.#studio.open(options);
  }

  openOutput(options: OutputOptions): OutputWindow {
    const { id } = options;
    this.#grantOutput(id);
    // The type is written out because the callbacks use the window itself, and TypeScript cannot
    // infer it from its own initializer.
    const window: OutputWindow = new OutputWindow({
      options,
      address: this.#server.address(`w-${id}`, { file: 'shell/window.html', query: { window: String(++this.#lastWindow) } }),
      // Undefined when no display in the list has this number.
      areaOf: (display) => this.displays().find(({ id }) => id === display)?.bounds,
      addressOf: (page) => this.#server.address(`o-${id}`, page),
      page: this.#pageNeeds(`output ${id}`),
      lookAtDisplays: () => this.#displays.look(),
      reopen: () => this.#open(window),
      onPlaced: () => this.#studio.takeKeyboard(),
      onFilling: (title) => {
        // DISPLAY names the X server. Where it is not set the window stays in the taskbar, and a
        // failure is logged without touching the output.
        const { DISPLAY } = process.env;
        if (DISPLAY) leaveTaskbar(title, DISPLAY).catch(this.#notTold);
      },
      onClosed: () => this.#outputs.delete(window),
    });
    // Must come before #open: onWindow looks in this set for the address that the browser reports,
    // and would not know the window otherwise.
    this.#outputs.add(window);
    this.#open(window);
    return window;
  }

  /**
   * A feed is not put into #outputs, so neither a change of displays nor a restart of the browser
   * reaches it from here.
   */
  openFeed({ id, page, ...orders }: FeedOptions): FeedPage {
    const start = { address: this.#server.address(`o-${id}`, page), port: this.#server.port, script: this.#startScript };
    return new FeedPage(start, { ...orders, sockets: this.#sockets });
  }

  serveMedia(answer: MediaAnswer): void {
    this.#server.serveMedia(answer);
  }

  ask(question: Question): Promise<number> {
    return this.#studio.ask(question);
  }

  chooseFiles(choice: FileChoice): Promise<string[]> {
    const chosen = this.#studio.chooseFiles(choice);
    // titleDialog looks for the dialog every 100 ms for up to 30 seconds. The signal stops it as
    // soon as the choice is settled, so that it does not wait for a dialog that is gone.
    const closed = new AbortController();
    void chosen.finally(() => closed.abort());
    const { DISPLAY } = process.env;
    if (DISPLAY) titleDialog(choice.title, this.#studio.title, DISPLAY, closed.signal).catch(this.#notTold);
    return chosen;
  }

  chooseFolder(choice: FolderChoice): Promise<string | null> {
    return chooseFolder(choice, (dialog) => this.#studio.browseFolders(dialog));
  }

  chooseSaveFile(choice: SaveChoice): Promise<string | null> {
    return chooseSaveFile(
      choice,
      (dialog) => this.#studio.browseFolders(dialog),
      (question) => this.ask(question),
    );
  }

  openAddress(address: string): Promise<string | null> {
    return openAddress(address, this.childEnvironment());
  }

  openFolder(path: string): Promise<string | null> {
    return openFolder(path, this.childEnvironment());
  }

  showFile(path: string): Promise<string | null> {
    return showFile(path, this.childEnvironment());
  }

  setMenu(menu: MenuEntry[]): void {
    this.#studio.menu.set(menu);
  }

  setTheme(theme: Theme): void {
    this.#theme.set(theme);
  }

  /**
   * What the browser leaves out is reported as 'unknown', and a missing or empty renderer as null.
   * It rejects when no browser runs.
   */
  async graphics(): Promise<GraphicsReport> {
    if (!this.#browser) throw new Error('The browser has ended');
    const { gpu } = await this.#browser.send('SystemInfo.getInfo');
    const { gpu_compositing = 'unknown', webgl = 'unknown', video_decode = 'unknown' } = gpu.featureStatus ?? {};
    const renderer = gpu.auxAttributes?.glRenderer || null;
    return { compositing: gpu_compositing, webgl, videoDecode: video_decode, adapters: gpu.devices.length, renderer };
  }

  /**
   * Null as long as there is no key. The key may come long after the launch, and the event
   * 'unlocked' tells when that wait is over.
   */
  protect(text: string): Uint8Array | null {
    return this.#accountKey && seal(this.#accountKey, text);
  }

  /**
   * Null means either that there is no key or that this key does not open the secret.
   */
  reveal(secret: Uint8Array): string | null {
    return this.#accountKey && unseal(this.#accountKey, secret);
  }

  childEnvironment(): Record<string, string> {
    return childEnvironment(process.env);
  }

  beforeQuit(listener: () => 'hold' | undefined): () => void {
    this.#quitListeners.add(listener);
    return () => this.#quitListeners.delete(listener);
  }

  quit(): void {
    if (this.#quitting) return;
    // The first listener that holds ends the attempt: those after it are not asked, nothing has
    // been closed yet, and quit() can be called again.
    for (const listener of this.#quitListeners) if (listener() === 'hold') return;
    // Set before anything closes, so that #browserEnded takes the end of the browser as wanted and
    // does not start another.
    this.#quitting = true;
    // Before a relaunch the claim is not left here; the next process starts only when this one
    // exits.
    if (!this.#startsAgain) this.#start.claim?.leave();
    this.#displays.stop();
    for (const window of this.#outputs) window.close();
    this.#studio.close();
    // With a browser, #end follows from its onEnd. Without one nobody would call it, as when
    // #comeBack gives up.
    if (this.#browser) this.#browser.close(ENDS_WITHIN_MS);
    else this.#end();
  }

  /**
   * Only prepares the new start; the caller still has to quit. A second call must not register
   * again, or two programs would start.
   */
  relaunch(): void {
    if (this.#startsAgain) return;
    this.#startsAgain = true;
    relaunchAtExit(this.#start.environment);
  }

  /** The browser is there and its first window, still dark. */
  async launch(): Promise<void> {
    // Its key ring may wait until the operator has typed a password, for which he needs to see something.
    void accountKey(this.#start.folder).then((key) => {
      this.#accountKey = key;
      this.#events.emit('unlocked');
    });
    await this.#startBrowser();
    // From here on an end of the browser leads to #browserEnded; before, it makes the launch fail
    // and closes the server.
    this.#launched = true;
    watchSleep(() => this.#events.emit('resumed'));
    // Both ask the running browser, the displays through the session that #startBrowser has set.
    await Promise.all([this.#displays.start(), this.#lookForCard()]);
  }

  async #lookForCard(): Promise<void> {
    const report = this.graphics().then(
      ({ compositing, renderer }) => {
        // 'enabled' with a renderer that names llvmpipe gives false. An unknown renderer is tested
        // as empty text and counts as a card, and a failed report leaves the value true.
        this.hasGraphicsCard = compositing.startsWith('enabled') && !PLAYED_CARDS.test(renderer ?? '');
      },
      () => {},
    );
    // Pages that open later still profit from a late answer.
    await Promise.race([report, new Promise((late) => setTimeout(late, GRAPHICS_WITHIN_MS))]);
  }

  /**
   * Resolves when the studio has joined the first window; rejects when that fails or the browser
   * ends before.
   */
  #startBrowser(): Promise<void> {
    const program = findBrowser();
    if (!program) throw new Error('Orvella shows its windows with a Chromium-family browser, and none is installed here');
    const lastLines: string[] = [];
    return new Promise<void>((started, failed) => {
      const browser = new Browser({
        program,
        switches: [...this.#start.switches, ...this.#switches()],
        environment: {
          ...this.childEnvironment(),
          BREAKPAD_DUMP_LOCATION: this.#start.crashes,
          ...(process.platform === 'linux' && { GTK_THEME: 'Adwaita:dark' }),
        },
        startScript: this.#startScript,
        theme: () => this.#theme.now,
        // The answer says whether the window is one of ours: the first one for the studio, or that
        // of a living output with the same address.
        onWindow: (session, address) => {
          if (address === FIRST_WINDOW) {
            this.#session = session;
            this.#studio.join(browser, session).then(started, failed);
            return true;
          }
          const output = [...this.#outputs].find((window) => window.alive && window.address === address);
          void output?.join(browser, session);
          return output !== undefined;
        },
        onFrame: (frame, name) => {
          for (const output of this.#outputs) output.meet(frame, name);
        },
        onLine: (line) => {
          lastLines.push(line);
          // Keeps the last five lines: of six, one is cut off; with three the count is -2, which
          // removes nothing.
          lastLines.splice(0, lastLines.length - 5);
          // Without a match exitCode is undefined. It is text, so that an exit code of '0' counts
          // as true and is told as well.
          const [, exitCode] = /GPU process exited unexpectedly: exit_code=(\d+)/.exec(line) ?? [];
          if (exitCode) this.#events.emit('processGone', 'GPU', 'crashed', Number(exitCode), null);
          // On Linux one process starts all others. Without it no page that ends can come back, nor can the graphics process.
          if (/Failed to send \w+ message to zygote/.test(line)) this.#browser?.kill();
        },
        onEnd: (exitCode) => {
          // Does nothing once the promise is settled, so it may also run when a browser ends after
          // hours.
          failed(new Error(whyNoWindow(lastLines)));
          if (this.#launched) this.#browserEnded(exitCode ?? 0);
          else this.#server.close();
        },
      });
      this.#browser = browser;
      // It knows nothing of what the browser before it was granted, and would ask on every screen.
      this.#grant('studio');
      for (const { id } of this.#outputs) this.#grantOutput(id);
    });
  }

  #switches(): string[] {
    return browserSwitches({
      profile: join(this.#start.folder, 'browser'),
      port: this.#server.port,
      platform: process.platform,
      asRoot: process.getuid?.() === 0,
      development: this.#start.development,
      debugPort: process.env.ORVELLA_DEBUG_PORT,
    });
  }

  /** Because we asked, because its last window was closed, or on its own: then everything comes back, outputs over their held pictures. */
  #browserEnded(exitCode: number): void {
    // Cleared first, because #comeBack may call quit(), which must find no browser in order to go
    // straight to #end.
    this.#browser = null;
    this.#session = null;
    if (this.#quitting) this.#end();
    else if (this.#studio.alive) this.#comeBack(exitCode);
  }

  #comeBack(exitCode: number): void {
    this.#events.emit('processGone', 'Browser', 'crashed', exitCode, null);
    this.#studio.lose(exitCode);
    for (const output of this.#outputs) output.lose(exitCode);
    const now = Date.now();
    // Ends at 0, 10, 20 and 30 seconds make four, more than three, and it gives up. With 0, 25, 50
    // and 75 the first has dropped out, three remain, and it starts again.
    this.#restarts = [...this.#restarts.filter((at) => now - at < 60_000), now];
    if (this.#restarts.length > MOST_RESTARTS) {
      this.#start.log('error', `The browser ended ${this.#restarts.length} times in a minute; giving up`);
      this.quit();
      return;
    }
    // The outputs wait for the studio, since #open needs the session of its window.
    this.#startBrowser().then(
      () => {
        for (const output of this.#outputs) this.#open(output);
      },
      // Its end has come here as well and counts as another try.
      () => {},
    );
  }

  #end(): void {
    this.#server.close();
    this.#start.onEnd();
  }

  #open(window: OutputWindow): void {
    const { area } = window;
    // Without an area there is no place for the window, and it closes. Without a session nothing
    // happens yet: a window added during a restart is in #outputs, and #comeBack opens it.
    if (!area) window.close('display');
    else if (this.#session) this.#browser?.open(window.address, area, this.#session, window.fullScreenOn !== null).catch(() => {});
  }

  /**
   * The window at w- and the page at o- are two origins for the browser, and a grant holds for one
   * origin.
   */
  #grantOutput(id: string): void {
    this.#grant(`o-${id}`);
    this.#grant(`w-${id}`);
  }

  /** Our own pages get cameras, microphones and the like without a question, with their names; no other page does. */
  #grant(name: string): void {
    const origin = `http://${name}.localhost`;
    this.#browser?.send('Browser.grantPermissions', { origin, permissions: [...PERMISSIONS] }).catch((error: Error) => {
      this.#start.log('warn', `${name} gets no devices: ${error.message}`);
    });
  }

  /**
   * The name tells listeners of 'processGone' whose page ended: 'studio', or 'output' and its id.
   */
  #pageNeeds(name: string) {
    return {
      sockets: this.#sockets,
      onGone: (reason: string, exitCode: number, address: string) => this.#events.emit('processGone', name, reason, exitCode, address),
    };
  }

  #displayChanged(kind: 'added' | 'removed' | 'changed', display: Display, changed: string[]): void {
    // Closing a window can remove it from #outputs in the middle of this loop, which a Set allows.
    for (const output of this.#outputs) {
      if (output.fullScreenOn !== display.id) continue;
      // The system throws the window of a lost display over the studio: it goes before anybody else is told.
      if (kind === 'removed') output.close('display');
      else output.put();
    }
    this.#events.emit('displays', kind, display, changed);
  }
}

function whyNoWindow(lastLines: string[]): string {
  const { DISPLAY, WAYLAND_DISPLAY } = process.env;
  // On Linux the windows need an X server. Without DISPLAY the cause is clear and the browser's
  // last lines are left out.
  if (process.platform !== 'linux' || DISPLAY) return `The browser opened no window: ${lastLines.join('\n')}`;
  return WAYLAND_DISPLAY
    ? 'Orvella needs XWayland to place its windows, and this desktop runs without it'
    : 'There is no display here on which Orvella could open its windows';
}
