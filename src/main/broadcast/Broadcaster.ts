/** What closing the studio and restarting ask of it. Its end it puts on the list of `Ending` itself, when it begins. */
export interface Broadcaster {
  /** Something is streamed or recorded. */
  readonly busy: boolean;
  readonly live: boolean;
}
