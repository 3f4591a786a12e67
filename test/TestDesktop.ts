/*
 * Plays the desktop for the program in memory, so that a test can act as operator, pages and
 * system. Handlers that the program registers by channel are kept in maps; a page opened here
 * looks them up whenever it calls or tells something, and feeds get the same handlers through
 * their sockets. Windows are kept by site and found again through it. What the operator does, a
 * change of displays, a quit and the answers to questions are handed to `later`, while `asked`,
 * `opened` and `menu` change within the call.
 */
import { isDeepStrictEqual } from 'node:util';
import { childEnvironment } from '../src/desktop/childEnvironment.ts';
import type {
  Desktop,
  DesktopEvents,
  Display,
  FeedOptions,
  FeedStart,
  GraphicsReport,
  MenuEntry,
  MenuItem,
  Off,
  OutputOptions,
  Page,
  PageFile,
  Question,
  Rect,
  StudioOptions,
  Theme,
} from '../src/desktop/desktop.ts';
import { Events } from '../src/desktop/Events.ts';
import { FeedPage } from '../src/desktop/feed/FeedPage.ts';
import type { MediaAnswer } from '../src/desktop/PageServer.ts';
import { PageSockets } from '../src/desktop/PageSockets.ts';
import { PictureSockets } from '../src/desktop/PictureSockets.ts';
import { newPageId } from '../src/desktop/ShellPage.ts';
import { seal, unseal } from '../src/desktop/sealed.ts';
import { later } from './later.ts';
import { type InPage, TestPage } from './TestPage.ts';
import { TestWindow, type TestWindowNeeds } from './TestWindow.ts';

/** The machine without a browser: the test plays the operator, the pages and the system. */
export class TestDesktop implements Desktop {
  readonly #events = new Events<DesktopEvents>();
  readonly on = this.#events.on.bind(this.#events);
  readonly #answers = new Map<string, (from: Page, ...args: unknown[]) => unknown>();
  readonly #takers = new Map<string, (from: Page, ...args: unknown[]) => void>();
  readonly #quitListeners = new Set<{ ask(): 'hold' | undefined }>();
  #displays: Display[];
  /**
   * Ids stay here when their display is gone, so `knowsDisplay` is true for one that was ever
   * connected.
   */
  readonly #known = new Set<number>();
  #ended = false;
  /**
   * Must stand before `ended`: the function given to that promise runs at once and puts its
   * `resolve` here.
   */
  #onEnd = () => {};
  /** Everything that had to finish has finished. */
  readonly ended = new Promise<void>((resolve) => {
    this.#onEnd = resolve;
  });
  /** By the site of their pages; of each the one that was opened last. */
  readonly #windows = new Map<string, TestWindow>();
  /** Taken in order: buttons by `ask`, paths by the choose calls and by pages that ask for those of a drop. Without one, nothing is chosen. */
  readonly answers: { buttons: number[]; paths: string[][] } = { buttons: [], paths: [] };
  readonly asked: Question[] = [];
  /** Addresses, folders and files that were given to the system. */
  readonly opened: string[] = [];
  menu: MenuEntry[] = [];
  theme: Theme = 'dark';
  /** By which the user's account protects secrets; null when it cannot. */
  accountKey: Uint8Array | null = new Uint8Array(32);
  /** The program wants to start again when it has ended. */
  startsAgain = false;
  /** Whoever serves the pages lets them come here for their pictures. */
  readonly pictures = new PictureSockets();
  readonly expectPictures = this.pictures.expect;
  /** The same for feeds, which speak to the program from a browser of their own. */
  readonly sockets = new PageSockets({ logError: console.error });
  readonly #feeds = new Map<string, FeedPage>();
  /** Where such a browser finds a page. */
  feedStart = (_name: string, _page: PageFile): FeedStart => ({ address: 'http://nowhere.localhost/', port: 0, script: '' });
  /** What a page that shows media would get. */
  media: MediaAnswer = async () => new Response(null, { status: 404 });

  constructor(displays: Display[]) {
    this.#displays = displays;
    this.#meet(displays);
  }

  readonly operator = {
    closes: (window: TestWindow): void => later(() => void window.askToClose()),
    moves: (window: TestWindow, to: Rect): void => later(() => window.movedTo(to)),
    minimises: (window: TestWindow): void => later(() => window.became('minimised')),
    restores: (window: TestWindow): void => later(() => window.became('restored')),
    /** By what stands in the menu, such as `Edit`, `Undo`. */
    chooses: (...labels: string[]): void => later(() => itemIn(this.menu, labels).run?.()),
  };

  wake(): void {
    this.#events.emit('resumed');
  }

  /** The operator opens his key ring. */
  unlock(key: Uint8Array): void {
    this.accountKey = key;
    this.#events.emit('unlocked');
  }

  get studio(): TestWindow {
    return this.#window('studio');
  }

  output(id: string): TestWindow {
    return this.#window(`o-${id}`);
  }

  inPage(page: TestPage): InPage {
    return page.inside;
  }

  /**
   * Compares the old and new displays by id. From displays 1 and 2 to a wider 2 and a 3, it tells
   * `removed` for 1, `changed` with `bounds` for 2 and `added` with no fields for 3.
   */
  setDisplays(displays: Display[]): void {
    later(() => {
      const before = this.#displays;
      // The new list is in place before the first event, so a listener that asks `displays()` gets
      // what is there now.
      this.#displays = displays;
      this.#meet(displays);
      for (const lost of before.filter(({ id }) => !displays.some((display) => display.id === id))) {
        for (const window of this.#filling(lost)) window.closedBy('display');
        this.#events.emit('displays', 'removed', lost, []);
      }
      for (const display of displays) {
        const old = before.find(({ id }) => id === display.id);
        const changed = old ? differences(old, display) : [];
        // Runs for displays that stayed the same too; the event below needs a difference.
        for (const window of this.#filling(display)) window.movedTo(display.bounds);
        if (!old || changed.length) this.#events.emit('displays', old ? 'changed' : 'added', display, changed);
      }
    });
  }

  displays(): Display[] {
    return [...this.#displays];
  }

  knowsDisplay(id: number): boolean {
    return this.#known.has(id);
  }

  #meet(displays: Display[]): void {
    for (const { id } of displays) this.#known.add(id);
  }

  openStudio({ page, title, size, mayClose }: StudioOptions): TestWindow {
    const { x, y } = this.#display(isPrimary).bounds;
    const window = this.#open('studio', { title, fullScreenOn: null, bounds: { x, y, ...size }, mayClose });
    window.load(page);
    return window;
  }

  /**
   * Loads no page, unlike `openStudio`: the caller gets the window without one.
   */
  openOutput({ id, title, place }: OutputOptions): TestWindow {
    const mayClose = async () => true;
    if ('fullScreenOn' in place) {
      const { bounds } = this.#display(({ id }) => id === place.fullScreenOn);
      return this.#open(`o-${id}`, { title, fullScreenOn: place.fullScreenOn, bounds, mayClose });
    }
    // Later spreads win: with a primary of 1920 by 1080 at 0, 0 and a `place` that gives only a
    // size of 800 by 450, the window stands at 0, 0 and is 800 by 450.
    const bounds = { ...this.#display(isPrimary).bounds, ...place.at, ...place.size };
    return this.#open(`o-${id}`, { title, fullScreenOn: null, bounds, mayClose });
  }

  openFeed({ id, page, ...orders }: FeedOptions): FeedPage {
    const feed = new FeedPage(this.feedStart(`o-${id}`, page), { ...orders, sockets: this.sockets });
    this.#feeds.set(id, feed);
    return feed;
  }

  /** What an output's page would tell from there. */
  tellFromFeed(id: string, channel: string, ...args: unknown[]): void {
    const feed = this.#feeds.get(id);
    if (!feed) throw new Error(`${id} has no feed`);
    // Goes straight to the taker, past the sockets; without one the message is dropped, as it is
    // for a test page.
    this.#takers.get(channel)?.(feed, ...args);
  }

  onCall(channel: string, answer: (from: Page, ...args: unknown[]) => unknown): Off {
    // Feeds ask through the sockets and test pages through the map, so both need the answer.
    this.sockets.onCall(channel, answer);
    this.#answers.set(channel, answer);
    return () => void this.#answers.delete(channel);
  }

  /** What the program answers so far: a test that steps in hands on what it does not answer itself. */
  answering(channel: string): (from: Page, ...args: unknown[]) => unknown {
    return this.#answers.get(channel) ?? (() => undefined);
  }

  onMessage(channel: string, take: (from: Page, ...args: unknown[]) => void): Off {
    this.sockets.onMessage(channel, take);
    this.#takers.set(channel, take);
    return () => void this.#takers.delete(channel);
  }

  serveMedia(answer: MediaAnswer): void {
    this.media = answer;
  }

  async ask(question: Question): Promise<number> {
    this.asked.push(question);
    // An empty list dismisses the question. `??` matters here: button 0 is a real choice, which
    // `||` would turn into the dismissed one.
    return new Promise((resolve) => later(() => resolve(this.answers.buttons.shift() ?? question.dismissed)));
  }

  async chooseFiles(): Promise<string[]> {
    return new Promise((resolve) => later(() => resolve(this.answers.paths.shift() ?? [])));
  }

  async chooseFolder(): Promise<string | null> {
    // Takes a whole entry off the queue even though just its first path counts; an empty entry or
    // an empty queue gives null.
    const [folder = null] = await this.chooseFiles();
    return folder;
  }

  async chooseSaveFile(): Promise<string | null> {
    const [file = null] = await this.chooseFiles();
    return file;
  }

  async openAddress(address: string): Promise<string | null> {
    this.opened.push(address);
    return null;
  }

  openFolder = this.openAddress;
  showFile = this.openAddress;

  setMenu(menu: MenuEntry[]): void {
    this.menu = menu;
  }

  setTheme(theme: Theme): void {
    this.theme = theme;
  }

  readonly hasGraphicsCard = true;

  async graphics(): Promise<GraphicsReport> {
    return { compositing: 'enabled', webgl: 'enabled', videoDecode: 'enabled', adapters: 2, renderer: 'Test card' };
  }

  protect(text: string): Uint8Array | null {
    return this.accountKey && seal(this.accountKey, text);
  }

  reveal(secret: Uint8Array): string | null {
    return this.accountKey && unseal(this.accountKey, secret);
  }

  relaunch(): void {
    this.startsAgain = true;
  }

  childEnvironment(): Record<string, string> {
    return childEnvironment(process.env);
  }

  beforeQuit(listener: () => 'hold' | undefined): Off {
    // The wrapper gives each registration its own identity: a listener added twice is asked twice,
    // and each Off removes just its own entry.
    const entry = { ask: listener };
    this.#quitListeners.add(entry);
    return () => void this.#quitListeners.delete(entry);
  }

  quit(): void {
    later(() => {
      if (this.#ended) return;
      // Everyone is asked before the answers are weighed, so one `hold` does not keep the others
      // from hearing of the quit.
      const answers = [...this.#quitListeners].map((listener) => listener.ask());
      if (answers.includes('hold')) return;
      // Set before the windows close, so a quit that this closing sets off finds nothing left to
      // do.
      this.#ended = true;
      for (const window of this.#windows.values()) window.close();
      this.#onEnd();
    });
  }

  #open(site: string, options: Omit<TestWindowNeeds, 'displayAt' | 'newPage'>): TestWindow {
    const window = new TestWindow({
      ...options,
      displayAt: (bounds) => {
        const shared = (display: Display) => sharedArea(display.bounds, bounds);
        // Keeps the display with the largest shared area. On a tie, also when the bounds touch
        // none, the earlier one stays; an empty list would make `reduce` throw.
        return this.#displays.reduce((most, display) => (shared(display) > shared(most) ? display : most)).id;
      },
      newPage: ({ file, query }, onLoaded) =>
        new TestPage({
          id: newPageId(),
          address: `http://${site}.localhost/${file}?${new URLSearchParams(query)}`,
          answer: (channel, from, args) => {
            // Looked up at each call, so an answer registered or replaced after the page opened
            // counts.
            const answer = this.#answers.get(channel);
            // `TestPage` catches this and rejects the page's call with the message.
            if (!answer) throw new Error(`Nobody answers on ${channel}`);
            return answer(from, ...args);
          },
          pathsOf: () => this.chooseFiles(),
          take: (channel, from, args) => this.#takers.get(channel)?.(from, ...args),
          onLoaded,
          onGone: (page, reason, exitCode) => this.#events.emit('processGone', 'renderer', reason, exitCode, page.address),
        }),
    });
    // A second window for the same site takes the place of the first, which is not closed here.
    this.#windows.set(site, window);
    return window;
  }

  #window(site: string): TestWindow {
    const window = this.#windows.get(site);
    if (!window) throw new Error(`The window of ${site} was never opened`);
    return window;
  }

  #filling(display: Display): TestWindow[] {
    return [...this.#windows.values()].filter(({ fullScreenOn }) => fullScreenOn === display.id);
  }

  #display(wanted: (display: Display) => boolean): Display {
    const display = this.#displays.find(wanted);
    if (!display) throw new Error('There is no such display');
    return display;
  }
}

function itemIn(menu: MenuEntry[], [label, ...inside]: string[]): MenuItem {
  const item = menu.find((entry) => entry !== 'line' && entry.label === label);
  if (!item || item === 'line') throw new Error(`The menu has no ${label}`);
  // For `Edit`, `Undo` the first round finds `Edit` and the second searches its entries. An item
  // without entries counts as an empty menu and ends in the error above.
  return inside.length > 0 ? itemIn(item.entries ?? [], inside) : item;
}

const isPrimary = ({ primary }: Display) => primary;

/**
 * Compares by value, since fresh `bounds` with the same numbers are another object but no change.
 */
const differences = (a: Display, b: Display) =>
  (['label', 'bounds', 'scaleFactor', 'primary'] as const).filter((field) => !isDeepStrictEqual(a[field], b[field]));

/**
 * A display of 1920 by 1080 at 0, 0 and a window of 800 by 600 at 1820, 0 share 1920 - 1820 = 100
 * across and 600 down, so 60,000.
 */
function sharedArea(a: Rect, b: Rect): number {
  const width = Math.min(a.x + a.width, b.x + b.width) - Math.max(a.x, b.x);
  const height = Math.min(a.y + a.height, b.y + b.height) - Math.max(a.y, b.y);
  // Each side is cut off at 0 before they are multiplied: rectangles apart in both directions, by
  // -10 and -20, would otherwise share 200.
  return Math.max(0, width) * Math.max(0, height);
}
