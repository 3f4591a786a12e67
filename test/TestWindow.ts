/*
 * Plays a desktop window in memory for tests, with bounds, a title, one page and an alive flag,
 * and reports what happens to it through the emitter behind `on`. A page comes from the needs
 * given at construction, and its finished loading tells listeners that the window is shown. Both
 * ways of closing go through one private step that drops the alive flag and closes the page; after
 * it, moves, state changes and further closes do nothing.
 */
import type { OutputWindow, PageFile, Picture, Rect, StudioWindow, WindowEvents } from '../src/desktop/desktop.ts';
import { Events } from '../src/desktop/Events.ts';
import { later } from './later.ts';
import type { TestPage } from './TestPage.ts';

export interface TestWindowNeeds {
  title: string;
  /** The display that it fills. */
  fullScreenOn: number | null;
  bounds: Rect;
  displayAt(bounds: Rect): number;
  newPage(file: PageFile, onLoaded: () => void): TestPage;
  /** The operator wants to close it. */
  mayClose(): Promise<boolean>;
}

/** The studio's window, or an output's. */
export class TestWindow implements StudioWindow, OutputWindow {
  readonly #needs: TestWindowNeeds;
  readonly #events = new Events<WindowEvents>();
  /**
   * Must stay below #events: fields are set up in order, and binding it earlier would throw.
   */
  readonly on = this.#events.on.bind(this.#events);
  readonly fullScreenOn: number | null;
  title: string;
  /** The picture under the page. */
  held: Picture | null = null;
  /** Pictures taken of it. They are all the same while it stands still. */
  captures = 0;
  isStill = false;
  /** The computer is too busy to take one. */
  isBusy = false;
  #bounds: Rect;
  #page: TestPage | null = null;
  #alive = true;
  #shown = false;
  #asking = false;

  constructor(needs: TestWindowNeeds) {
    this.#needs = needs;
    this.#bounds = needs.bounds;
    this.fullScreenOn = needs.fullScreenOn;
    this.title = needs.title;
  }

  get alive(): boolean {
    return this.#alive;
  }

  get page(): TestPage {
    if (!this.#page) throw new Error('This window has no page yet');
    return this.#page;
  }

  bounds(): Rect {
    return this.#bounds;
  }

  displayId(): number {
    return this.#needs.displayAt(this.#bounds);
  }

  setTitle(title: string): void {
    this.title = title;
  }

  load(file: PageFile): TestPage {
    this.#page?.close();
    this.#page = this.#needs.newPage(file, () => {
      // Listeners hear 'shown' once per window; a page loaded later finds #shown already set.
      if (!this.#shown) this.#events.emit('shown');
      this.#shown = true;
    });
    // A caller still gets a page from a closed window, but one that is closed already.
    if (!this.#alive) this.#page.close();
    return this.#page;
  }

  async capture(): Promise<Picture | null> {
    const { width, height } = this.#bounds;
    this.captures++;
    // One byte stands for the whole picture, and hold() compares just that. While the window
    // moves, two captures give 1 and 2, so both are taken; while it is still they give 0 and 0,
    // and the second is refused.
    const jpeg = Uint8Array.of(this.isStill ? 0 : this.captures);
    // Whether it is alive or busy is read when the answer is due, so a window closed in the
    // meantime answers null. The size is that of the moment of asking.
    return new Promise((resolve) => later(() => resolve(this.#alive && !this.isBusy ? { width, height, jpeg } : null)));
  }

  async hold(picture: Picture): Promise<boolean> {
    if (this.held?.jpeg[0] === picture.jpeg[0]) return false;
    this.held = picture;
    return true;
  }

  close(): void {
    if (!this.#alive) return;
    this.#end();
    // The window is dead at once but the event comes later, so the caller finishes first. A second
    // close in between stops at the alive check.
    later(() => this.#events.emit('closed', 'program'));
  }

  /** Closed from outside: the program hears of it at once. */
  closedBy(by: 'operator' | 'display'): void {
    if (!this.#alive) return;
    this.#end();
    this.#events.emit('closed', by);
  }

  /** However often the operator tries, he is asked once. */
  async askToClose(): Promise<void> {
    if (!this.#alive || this.#asking) return;
    this.#asking = true;
    const may = await this.#needs.mayClose();
    this.#asking = false;
    // The window may have ended while the operator was thinking; closedBy() checks that again, so
    // 'closed' is not told twice.
    if (may) this.closedBy('operator');
  }

  movedTo(bounds: Rect): void {
    if (!this.#alive) return;
    const before = this.#bounds;
    // Replaced before the events go out, so a listener that asks for bounds() gets the new ones. A
    // change of x from 0 to 100 at the same size emits 'moved' alone.
    this.#bounds = bounds;
    if (before.x !== bounds.x || before.y !== bounds.y) this.#events.emit('moved');
    if (before.width !== bounds.width || before.height !== bounds.height) this.#events.emit('resized');
  }

  became(state: 'minimised' | 'restored'): void {
    if (this.#alive) this.#events.emit(state);
  }

  #end(): void {
    this.#alive = false;
    this.#page?.close();
  }
}
