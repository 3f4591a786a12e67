import type { Browser } from './Browser.ts';
import type { Area, OutputOptions, Page, PageFile, Picture, Rect, OutputWindow as Wanted, WindowEvents } from './desktop.ts';
import { Events } from './Events.ts';
import type { Session } from './Session.ts';
import { ShellPage, type ShellPageNeeds } from './ShellPage.ts';
import { WindowPlace } from './WindowPlace.ts';

/** A busy computer takes a second for it. */
const CAPTURE_WITHIN_MS = 2000;

export interface OutputWindowNeeds {
  options: OutputOptions;
  /** Of the page around the output's page. */
  address: string;
  /** The area of a display; undefined when it is not there. */
  areaOf(display: number): Rect | undefined;
  addressOf(page: PageFile): string;
  page: Pick<ShellPageNeeds, 'sockets' | 'onGone'>;
  /** Resolves when it is known which displays there are now; a window on a lost one is closed by then. */
  lookAtDisplays(): Promise<void>;
  /** Opens its window once more. */
  reopen(): void;
  /** It stands in its place. A new window has taken the keyboard from the operator. */
  onPlaced(): void;
  /** It fills its display, under this title. */
  onFilling(title: string): void;
  onClosed(): void;
}

/** A window with an output's page in it and a picture under the page. When its own process or the browser ends, it comes back as it was. */
export class OutputWindow implements Wanted {
  readonly address: string;
  readonly #needs: OutputWindowNeeds;
  readonly #events = new Events<WindowEvents>();
  readonly on = this.#events.on.bind(this.#events);
  readonly #place: WindowPlace;
  #title: string;
  #session: Session | null = null;
  #held: Picture | null = null;
  #page: ShellPage | null = null;
  #capturing: Promise<Picture | null> | null = null;
  #shown = false;
  /** The page around the output's page takes orders; before, it gets everything at once when it has loaded. */
  #ready = false;
  /** The window has closed itself, because its display was gone. */
  #lostDisplay = false;
  #ended = false;
  #closedBy: WindowEvents['closed'][0] | null = null;

  constructor(needs: OutputWindowNeeds) {
    this.#needs = needs;
    this.address = needs.address;
    this.#title = needs.options.title;
    this.#place = new WindowPlace(this.#events, () => void this.#keepShape());
  }

  get alive(): boolean {
    return this.#closedBy === null;
  }

  get id(): string {
    return this.#needs.options.id;
  }

  get fullScreenOn(): number | null {
    const { place } = this.#needs.options;
    return 'fullScreenOn' in place ? place.fullScreenOn : null;
  }

  bounds(): Rect {
    return this.#place.bounds;
  }

  async join(browser: Browser, session: Session): Promise<void> {
    this.#session = session;
    session.on('loaded', () => {
      this.#ready = true;
      this.setTitle(this.#title);
      if (this.fullScreenOn !== null) this.#needs.onFilling(this.#title);
      if (this.#held) void this.#lay(this.#held);
      if (this.#page && !this.#page.alive) this.#show(this.#page);
      if (this.fullScreenOn !== null && this.area?.at) {
        void session.run(`fills(${this.area.at.x}, ${this.area.at.y})`).then((lost) => {
          this.#lostDisplay = lost;
        });
      }
    });
    session.on('painted', () => {
      if (!this.#shown) this.#events.emit('shown');
      this.#shown = true;
    });
    session.on('crashed', (_status, exitCode) => {
      this.lose(exitCode);
      session.tell('Page.reload');
    });
    session.on('closed', async () => {
      this.#session = null;
      // Its display may be gone, and it with the display, before anybody has heard of that.
      if (!this.#closedBy) await this.#needs.lookAtDisplays();
      if (this.#closedBy || !this.#lostDisplay) return this.#end('operator');
      // It is there again, at another plug or place.
      this.#lostDisplay = false;
      this.lose(0);
      this.#needs.reopen();
    });
    await this.#place.join(browser, session);
    this.put();
    this.#needs.onPlaced();
  }

  /** A frame of the window's page: the page that was loaded last, unless it has been replaced meanwhile. */
  meet(frame: Session, name: string): void {
    if (name === String(this.#page?.id)) this.#page?.join(frame);
  }

  /** Where it opens and belongs. Null when its display has gone meanwhile. */
  get area(): Area | null {
    const { place } = this.#needs.options;
    if ('size' in place) return place;
    const display = this.#needs.areaOf(place.fullScreenOn);
    return display ? { size: display, at: display } : null;
  }

  put(): void {
    const { area } = this;
    if (!area) this.close('display');
    else if (this.fullScreenOn === null) this.#place.frame(area);
    else this.#place.fill(area);
  }

  /** The process around the page has ended; the window itself comes back. */
  lose(exitCode: number): void {
    this.#ready = false;
    this.#page?.lose(exitCode);
  }

  setTitle(title: string): void {
    this.#title = title;
    void this.#order(`document.title = ${JSON.stringify(title)}`);
  }

  load(file: PageFile): Page {
    this.#page?.close();
    const page: ShellPage = new ShellPage(this.#needs.addressOf(file), {
      ...this.#needs.page,
      load: () => this.#page === page && this.#show(page),
      takeOut: () => this.#page === page && void this.#order('takeOut()'),
    });
    this.#page = page;
    this.#show(page);
    return page;
  }

  async hold(picture: Picture): Promise<boolean> {
    // The same one once more would have the whole window drawn again.
    if (this.#held && Buffer.compare(this.#held.jpeg, picture.jpeg) === 0) return false;
    this.#held = picture;
    await this.#lay(picture);
    return true;
  }

  #lay(picture: Picture): Promise<unknown> {
    return this.#order(`hold('data:image/jpeg;base64,${Buffer.from(picture.jpeg).toString('base64')}')`);
  }

  capture(): Promise<Picture | null> {
    this.#capturing ??= this.#capture().finally(() => {
      this.#capturing = null;
    });
    return this.#capturing;
  }

  close(by: 'program' | 'display' = 'program'): void {
    if (!this.alive) return;
    this.#closedBy = by;
    this.#page?.close();
    if (this.#session) this.#session.close();
    else this.#end(by);
  }

  #end(by: WindowEvents['closed'][0]): void {
    if (this.#ended) return;
    this.#ended = true;
    this.#closedBy ??= by;
    this.#page?.close();
    this.#place.leave();
    this.#needs.onClosed();
    this.#events.emit('closed', this.#closedBy);
  }

  #show(page: ShellPage): void {
    void this.#order(`show(${JSON.stringify(page.address)}, '${page.id}')`);
  }

  async #order(expression: string): Promise<void> {
    if (this.#ready) await this.#session?.run(expression);
  }

  async #capture(): Promise<Picture | null> {
    if (!this.#ready || !this.#session) return null;
    const shot = this.#session.ask('Page.captureScreenshot', { format: 'jpeg', quality: 90 }).catch(() => null);
    const late = new Promise<null>((resolve) => setTimeout(resolve, CAPTURE_WITHIN_MS, null));
    const taken = await Promise.race([shot, late]);
    const { width, height } = this.bounds();
    return taken && { width, height, jpeg: Buffer.from(taken.data, 'base64') };
  }

  /** A framed window stays 16:9 when the operator has pulled at it. */
  async #keepShape(): Promise<void> {
    const { place } = this.#needs.options;
    const metrics = 'size' in place && (await this.#session?.ask('Page.getLayoutMetrics').catch(() => null));
    if (!metrics) return;
    const { clientWidth: width, clientHeight } = metrics.cssLayoutViewport;
    const height = Math.round((width * 9) / 16);
    if (Math.abs(height - clientHeight) > 1) this.#place.frame({ size: { width, height }, at: null });
  }
}
