import type { ShowFeed } from './ShowFeed.ts';

/** The show as phones and control apps read it: made into text once between two changes, however many ask. */
export class ControlHub {
  readonly #feed: Pick<ShowFeed, 'get' | 'onChange'>;
  /** Without the time, which stands last. */
  #text = '';
  #seq = 0;

  constructor(feed: Pick<ShowFeed, 'get' | 'onChange'>) {
    this.#feed = feed;
  }

  /** An `ApiState` as JSON, with the time of the call. */
  state(): string {
    const { now, ...show } = this.#feed.get();
    if (show.seq !== this.#seq) this.#text = JSON.stringify(show).slice(0, -1);
    this.#seq = show.seq;
    return `${this.#text},"now":${now}}`;
  }

  /** The listener is called after each change, when the stage has it, until the answered function is called. */
  subscribe(listener: () => void): () => void {
    return this.#feed.onChange(listener);
  }
}
