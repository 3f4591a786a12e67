/** What the videos of an output page do, as it says with every heartbeat. `live` are those without a file: cameras, web pages and such. */
export const OUTPUT_VIDEO_STATES = ['none', 'starting', 'playing', 'live'] as const;
export type OutputVideoState = (typeof OUTPUT_VIDEO_STATES)[number];

export const cleanVideoState = (value: unknown): OutputVideoState => OUTPUT_VIDEO_STATES.find((known) => known === value) ?? 'none';

/** The keys of a clicker that an output page hands on; each is also the action that it runs. */
export const OUTPUT_KEYS = ['next', 'previous', 'black'] as const;
export type OutputKey = (typeof OUTPUT_KEYS)[number];

/** How well an output page draws, on average since its last report. */
export interface OutputStats {
  fps: number;
  frameMs: number;
}
