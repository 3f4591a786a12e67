/** True while nothing newer was asked for. */
export type Ticket = () => boolean;

/** Work that waits takes a ticket first and looks at it afterwards: what was asked for meanwhile makes its result worthless. */
export class Tickets {
  #newest = 0;

  /** All earlier tickets lapse. */
  take(): Ticket {
    this.#newest++;
    return this.share();
  }

  /** For what nobody asked for: it ends no other work, and lapses with the newest ticket. */
  share(): Ticket {
    const own = this.#newest;
    return () => own === this.#newest;
  }
}
