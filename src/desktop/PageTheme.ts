/*
 * Works out whether pages are dark or light: a fixed wish applies at once, while 'system' is
 * looked up immediately and then every five seconds. Listeners hear only of real changes.
 */
import type { Theme } from './desktop.ts';

const LOOK_EVERY_MS = 5000;

export interface PageThemeNeeds {
  /** What the desktop itself shows now. */
  system(): Promise<'dark' | 'light'>;
  onChange(): void;
}

/** What the studio is told when it asks whether the system is dark. */
export class PageTheme {
  readonly #needs: PageThemeNeeds;
  #wanted: Theme = 'dark';
  #now: 'dark' | 'light' = 'dark';
  #timer: NodeJS.Timeout | undefined;

  constructor(needs: PageThemeNeeds) {
    this.#needs = needs;
  }

  get now(): 'dark' | 'light' {
    return this.#now;
  }

  set(theme: Theme): void {
    if (theme === this.#wanted) return;
    this.#wanted = theme;
    clearInterval(this.#timer);
    if (theme !== 'system') {
      this.#turn(theme);
      return;
    }
    // Clearing the timer does not stop a question already under way, so the wish is checked again
    // when the answer comes.
    const look = () => void this.#needs.system().then((found) => this.#wanted === 'system' && this.#turn(found));
    look();
    // Without `unref` this timer alone would keep the process running.
    this.#timer = setInterval(look, LOOK_EVERY_MS).unref();
  }

  #turn(theme: 'dark' | 'light'): void {
    if (theme === this.#now) return;
    // Set before the call, because listeners read `now` from within it.
    this.#now = theme;
    this.#needs.onChange();
  }
}
