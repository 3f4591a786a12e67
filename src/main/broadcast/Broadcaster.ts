/** What quitting asks of it. */
export interface Broadcaster {
  /** Something is streamed or recorded. */
  readonly busy: boolean;
  readonly live: boolean;
  /** Ends the stream and saves the recording. */
  close(): Promise<void>;
}
