/** The pictures that are streamed and recorded: with the words over them, and the camera alone. */
export const FEED_IDS = ['program', 'clean'] as const;
export type FeedId = (typeof FEED_IDS)[number];

export const PROGRAM_FEED = {
  width: 1280,
  height: 720,
  fps: 30,
  videoKbps: 2500,
  /** Seconds between key frames. */
  keyframeSec: 2,
  audioKbps: 128,
  audioRate: 48000,
} as const;

/** Feeds share their ids with the outputs. */
export const isFeedId = (id: string): id is FeedId => FEED_IDS.some((feed) => feed === id);
