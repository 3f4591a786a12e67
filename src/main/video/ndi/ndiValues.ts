/** A name of four letters as a number, the first letter in its lowest byte. */
export const fourCC = (name: string): number => Buffer.from(name, 'latin1').readUInt32LE();

export function fourCCName(code: number): string {
  const letters = Buffer.alloc(4);
  letters.writeUInt32LE(code);
  return letters.toString('latin1');
}

/** The library's own numbers. */
export const NDI = {
  frameType: { video: 1 },
  fourCC: { BGRA: fourCC('BGRA'), BGRX: fourCC('BGRX'), RGBA: fourCC('RGBA'), RGBX: fourCC('RGBX'), UYVY: fourCC('UYVY') },
  frameFormat: { progressive: 1 },
  colorFormat: { BGRX_BGRA: 0, UYVY_BGRA: 1, RGBX_RGBA: 2, UYVY_RGBA: 3, fastest: 100, best: 101 },
  bandwidth: { highest: 100 },
  /** As a timecode: the library makes one. */
  synthesize: 2n ** 63n - 1n,
} as const;

const NTSC_TOLERANCE = 0.005;

/** Frames a second as a fraction. The rates of American television, such as 29.97, are thousandths of 1001. */
export function frameRate(fps: number): { n: number; d: number } {
  if (!Number.isFinite(fps) || fps <= 0) throw new Error(`An NDI frame rate must be a positive number, not ${fps}.`);
  const ntsc = (fps * 1001) / 1000;
  if (isNearlyWhole(ntsc) && !isNearlyWhole(fps)) return { n: Math.round(ntsc) * 1000, d: 1001 };
  return { n: Math.round(fps * 1000), d: 1000 };
}

const isNearlyWhole = (value: number) => Math.abs(value - Math.round(value)) <= NTSC_TOLERANCE;

/** The version at the end of what the library says of itself, or all of that. */
export const shortVersion = (text: string): string => /(\d+(?:\.\d+)+)\s*$/.exec(text)?.[1] ?? text;
