/** A word of a sentence or song. */
export interface HeardWord {
  text: string;
  /** When it was said, in ms since 1970. */
  at: number;
}

/** What was understood of a piece of speech so far; times as above. */
export interface HeardText {
  pieceId: string;
  text: string;
  startedAt: number;
  heardAt: number;
}

/**
 * Knows when the words of a piece were said, as nearly as its texts tell. Each of these begins with the first word again: that keeps the time
 * which it had before.
 */
export class WordTimes {
  #piece: { id: string; times: number[]; heardAt: number } | null = null;

  read({ pieceId, text, startedAt, heardAt }: HeardText): HeardWord[] {
    const before = this.#piece?.id === pieceId ? this.#piece : { times: [], heardAt: startedAt };
    const words = text.split(' ');
    const added = words.length - before.times.length;
    const times = words.map((_, index) => {
      const share = (index + 1 - before.times.length) / added;
      return before.times[index] ?? before.heardAt + share * (heardAt - before.heardAt);
    });
    // A shorter text takes no time back.
    this.#piece = { id: pieceId, times: added > 0 ? times : before.times, heardAt };
    return words.map((word, index) => ({ text: word, at: times[index] ?? heardAt }));
  }
}

export const textOf = (words: readonly HeardWord[]): string => words.map(({ text }) => text).join(' ');
