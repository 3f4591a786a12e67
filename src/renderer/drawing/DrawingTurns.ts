/** The browser then takes a few times as long to put what was drawn on the page. */
const TURN_MS = 4;

/** Lets many small pictures be drawn while the page stays usable: after each few of them the browser handles what the operator does. */
export class DrawingTurns {
  readonly #waiting: (() => void)[] = [];
  #drawing = false;

  /** `draw` is run as soon as those before it are done. */
  take<Drawn>(draw: () => Drawn): Promise<Drawn> {
    const drawn = new Promise<void>((begin) => this.#waiting.push(begin)).then(draw);
    if (!this.#drawing) void this.#work();
    return drawn;
  }

  async #work(): Promise<void> {
    this.#drawing = true;
    while (this.#waiting.length > 0) {
      await new Promise((rested) => setTimeout(rested));
      const endsAt = performance.now() + TURN_MS;
      while (this.#waiting.length > 0 && performance.now() < endsAt) {
        this.#waiting.shift()?.();
        // The drawing itself runs while this waits.
        await null;
      }
    }
    this.#drawing = false;
  }
}
