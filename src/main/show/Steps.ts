import type { Ticket } from '../base/Tickets.ts';

/** The operator's steps through the service, each counted from where the one before it leads. */
export class Steps {
  #coming: { wanted: Ticket; arrives: Promise<boolean> } | null = null;

  /** Steps wait for an item on its way. `taken` is false when the operator showed something else before. */
  waitFor(taken: Promise<boolean>, wanted: Ticket): void {
    const arrived = () => {
      if (this.#coming?.wanted === wanted) this.#coming = null;
    };
    this.#coming = { wanted, arrives: taken.catch(() => false).finally(arrived) };
  }

  /** Dropped with the item that it waits for. */
  async take(step: () => unknown): Promise<void> {
    while (this.#coming?.wanted()) if (!(await this.#coming.arrives)) return;
    await step();
  }
}
