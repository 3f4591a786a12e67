import type { Browser } from './Browser.ts';
import type {
  Display,
  FileChoice,
  Page,
  PageFile,
  Question,
  Rect,
  StudioOptions,
  StudioWindow as Wanted,
  WindowEvents,
} from './desktop.ts';
import { Events } from './Events.ts';
import { type FolderDialog, makeFolder, readFolder } from './folders.ts';
import type { Session } from './Session.ts';
import { ShellPage, type ShellPageNeeds } from './ShellPage.ts';
import { StudioMenu } from './StudioMenu.ts';
import { WindowPlace } from './WindowPlace.ts';

const ASKS_AGAIN_AFTER_MS = 1000;

export interface StudioWindowNeeds {
  addressOf(name: 'studio' | 'ask', page: PageFile): string;
  displays(): Display[];
  page: Pick<ShellPageNeeds, 'sockets' | 'onGone'>;
  quit(): void;
  /** By the operator, after he was allowed to, or by the program. */
  onClosed(): void;
}

/**
 * The browser's first window. It is dark until the program opens the studio in it, and asks the operator what the program wants to know:
 * in the studio's page, or in a page of its own while that is dead or not there yet.
 */
export class StudioWindow implements Wanted {
  readonly #needs: StudioWindowNeeds;
  readonly #events = new Events<WindowEvents>();
  readonly on = this.#events.on.bind(this.#events);
  readonly #place: WindowPlace;
  readonly #askPage: ShellPage;
  readonly #questions = new Map<number, { question: Question; answer(button: number): void }>();
  #lastQuestion = 0;
  /** Whoever waits for what the operator chooses, by number. */
  readonly #choices = new Map<number, (paths: string[]) => void>();
  readonly menu: StudioMenu;
  #options: StudioOptions | null = null;
  #page: ShellPage | null = null;
  /** Which page the window was told to show; null when nothing runs in it. */
  #showing: ShellPage | null = null;
  #session: Session | null = null;
  #shown = false;
  /** One page of ours is taking the place of another. */
  #turning = false;
  #closing = false;
  #closedBy: 'operator' | 'program' | null = null;

  constructor(needs: StudioWindowNeeds) {
    this.#needs = needs;
    this.#place = new WindowPlace(this.#events, (size) => {
      const least = this.#options?.least;
      if (!least || (size.width >= least.width && size.height >= least.height)) return;
      const enough = { width: Math.max(size.width, least.width), height: Math.max(size.height, least.height) };
      this.#place.frame({ size: enough, at: null });
    });
    // The browser shows a window that comes back from the taskbar, but gives its page no keys until somebody clicks into it.
    this.#events.on('restored', () => this.#session?.tell('Page.bringToFront'));
    this.menu = new StudioMenu({
      sockets: needs.page.sockets,
      page: () => this.#page,
      press: (keys) => {
        this.#session?.tell('Input.dispatchKeyEvent', { ...keys, type: 'rawKeyDown' });
        this.#session?.tell('Input.dispatchKeyEvent', { ...keys, type: 'keyUp', commands: [] });
      },
      toggleFullScreen: () => void this.#place.toggleFullScreen(),
      quit: needs.quit,
    });
    this.#askPage = this.#makePage(needs.addressOf('ask', { file: 'shell/ask.html', query: {} }));
    needs.page.sockets.onMessage('shell:ready', (from) => {
      // The page that asked is gone, and its dialog with it.
      this.#cancelChoices();
      this.menu.show();
      for (const [id, { question }] of this.#questions) from.send('shell:question', id, question);
    });
    needs.page.sockets.onMessage('shell:answer', (from, id, button) => {
      if (from === this.#showing) this.#answered(Number(id), Number(button));
    });
    needs.page.sockets.onMessage('shell:chosen', (from, id, paths) => {
      if (from === this.#showing) this.#chosen(Number(id), Array.isArray(paths) ? paths.map(String) : []);
    });
    const onlyStudio = (from: Page) => {
      if (from !== this.#page) throw new Error('Not allowed from this window');
    };
    needs.page.sockets.onCall('shell:readFolder', (from, path) => {
      onlyStudio(from);
      return readFolder(String(path));
    });
    needs.page.sockets.onCall('shell:makeFolder', (from, inside, name) => {
      onlyStudio(from);
      return makeFolder(String(inside), String(name));
    });
  }

  get alive(): boolean {
    return this.#closedBy === null;
  }

  get page(): ShellPage {
    if (!this.#page) throw new Error('The studio is not open');
    return this.#page;
  }

  get title(): string {
    return this.#options?.title ?? 'Orvella';
  }

  bounds(): Rect {
    return this.#place.bounds;
  }

  displayId(): number {
    const window = this.bounds();
    const shared = ({ bounds }: Display) =>
      Math.max(0, Math.min(bounds.x + bounds.width, window.x + window.width) - Math.max(bounds.x, window.x)) *
      Math.max(0, Math.min(bounds.y + bounds.height, window.y + window.height) - Math.max(bounds.y, window.y));
    const [most] = this.#needs.displays().sort((a, b) => shared(b) - shared(a) || Number(b.primary) - Number(a.primary));
    return most?.id ?? 0;
  }

  /** The first window of a run of the browser. */
  async join(browser: Browser, session: Session): Promise<void> {
    this.#session = session;
    session.on('document', (address) => {
      this.#turning = false;
      for (const page of [this.#page, this.#askPage]) {
        if (page?.address === address) page.join(session);
        // What happens in the window from now on happens to the other page.
        else page?.close();
      }
    });
    // A page that nobody has touched yet would close without asking.
    session.on('loaded', () => void session.run(`document.title = ${JSON.stringify(this.title)}`));
    // The page after a crash would get no keys until somebody clicks into it.
    session.on('crashed', () => {
      const back = session.on('loaded', () => {
        back();
        if (!this.#place.minimised) session.tell('Page.bringToFront');
      });
    });
    session.on('painted', () => {
      if (!this.#shown && this.#page?.alive) {
        this.#shown = true;
        this.#events.emit('shown');
      }
    });
    session.on('leaving', () => this.#leaving(session));
    session.on('closed', () => this.#end('operator'));
    await this.#place.join(browser, session);
    if (this.#options) this.#put(this.#options);
    if (this.#showing) this.#show(this.#showing);
    else this.#askAgain();
  }

  open(options: StudioOptions): this {
    this.#options = options;
    this.#page = this.#makePage(this.#needs.addressOf('studio', options.page));
    this.#put(options);
    this.#show(this.#page);
    return this;
  }

  /** The browser has ended; another one brings the window back. */
  lose(exitCode: number): void {
    this.#session = null;
    this.#showing?.lose(exitCode);
  }

  ask(question: Question): Promise<number> {
    return new Promise((answer) => {
      const id = ++this.#lastQuestion;
      this.#questions.set(id, { question, answer });
      if (this.#showing) this.#showing.send('shell:question', id, question);
      else this.#show(this.#askPage);
    });
  }

  async chooseFiles({ filters, several }: FileChoice): Promise<string[]> {
    const endings = filters.flatMap((filter) => filter.endings).filter((ending) => ending !== '*');
    // The browser opens its dialog only soon after something that the operator did.
    if (!(await this.#session?.run('0'))) return [];
    return this.#choose('shell:choose', endings.map((ending) => `.${ending}`).join(), several);
  }

  browseFolders(dialog: FolderDialog): Promise<string[]> {
    return this.#choose('shell:chooseFolder', dialog);
  }

  front(): void {
    this.#place.restore();
    this.#session?.activate();
  }

  /** Back from a window that has just been opened and took it; where both stand on one display, that one goes beneath. */
  takeKeyboard(): void {
    if (!this.#place.minimised) this.#session?.activate();
  }

  close(): void {
    if (!this.alive) return;
    this.#closedBy = 'program';
    if (this.#session) this.#session.close();
    else this.#end('program');
  }

  #put({ size }: StudioOptions): void {
    const displays = this.#needs.displays();
    const area = (displays.find(({ primary }) => primary) ?? displays[0])?.bounds;
    if (!area) return;
    const width = Math.min(size.width, area.width);
    const height = Math.min(size.height, area.height);
    const at = { x: area.x + Math.round((area.width - width) / 2), y: area.y + Math.round((area.height - height) / 2) };
    this.#place.frame({ size: { width, height }, at });
  }

  #makePage(address: string): ShellPage {
    const page: ShellPage = new ShellPage(address, {
      ...this.#needs.page,
      load: () => this.#show(page),
      takeOut: () => {
        if (this.#showing !== page) return;
        this.#showing = null;
        if (page === this.#page) this.#askAgain();
        // It has no guard; a moment later it cannot keep the computer busy, however often it ends.
        else setTimeout(() => this.#askAgain(), ASKS_AGAIN_AFTER_MS);
      },
    });
    return page;
  }

  #show(page: ShellPage): void {
    if (!this.alive) return;
    this.#showing = page;
    this.#turning = true;
    this.#session?.navigate(page.address);
  }

  /** What nobody has answered, in a page of its own. */
  #askAgain(): void {
    if (this.#questions.size > 0 && !this.#showing) this.#show(this.#askPage);
  }

  /** Nothing where there is no studio page to ask in. */
  #choose(channel: string, ...about: unknown[]): Promise<string[]> {
    const page = this.#showing;
    if (!page || page !== this.#page) return Promise.resolve([]);
    return new Promise((choose) => {
      const id = ++this.#lastQuestion;
      this.#choices.set(id, choose);
      page.send(channel, id, ...about);
    });
  }

  #chosen(id: number, paths: string[]): void {
    this.#choices.get(id)?.(paths);
    this.#choices.delete(id);
  }

  #cancelChoices(): void {
    for (const id of this.#choices.keys()) this.#chosen(id, []);
  }

  #answered(id: number, button: number): void {
    const asked = this.#questions.get(id);
    if (!asked) return;
    this.#questions.delete(id);
    asked.answer(asked.question.buttons[button] === undefined ? asked.question.dismissed : button);
    if (this.#questions.size === 0 && this.#showing === this.#askPage && this.#page) this.#show(this.#page);
  }

  /** The page is to be left: for another page of ours, or because the operator closes the window. */
  #leaving(session: Session): void {
    session.leave(this.#turning);
    if (this.#turning || this.#closing) return;
    this.#closing = true;
    const allowed = this.#options?.mayClose() ?? Promise.resolve(true);
    void allowed
      .then((yes) => yes && session.close())
      .finally(() => {
        this.#closing = false;
      });
  }

  #end(by: 'operator' | 'program'): void {
    this.#closedBy ??= by;
    this.#page?.close();
    this.#askPage.close();
    this.#place.leave();
    for (const { question, answer } of this.#questions.values()) answer(question.dismissed);
    this.#questions.clear();
    this.#cancelChoices();
    this.#needs.onClosed();
    this.#events.emit('closed', this.#closedBy);
  }
}
