/**
 * `withWords` joins a label and its words; the others stand alone.
 */
export const slideCanvas = {
  withWords: '{label}: {words}',
  cast: 'Cast',
  camera: 'Camera',
} as const;
