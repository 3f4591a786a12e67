/** The sound that the studio sends on: one channel of 32-bit floats, this many a second. */
export const AUDIO_RATE = 16_000;
/** Samples a message, 100 ms. */
export const AUDIO_CHUNK = 1600;
