import { cleanNumber, isRecord, partOf, roundTo } from '../library/cleaning.ts';
import { SLIDE_HEIGHT, SLIDE_WIDTH } from '../show/slideCanvas.ts';

/** Where a picture lies on the slide of 1920 × 1080 pixels. */
export interface PictureTransform {
  x: number;
  y: number;
  w: number;
  h: number;
  /** Fractions of the source. */
  crop: { x: number; y: number; w: number; h: number };
  /** Degrees, clockwise about the middle. */
  rotation: number;
  opacity: number;
  lockAspect: boolean;
}

/** Pixels of the slide. */
export const MIN_FRAME = 8;
/** Of the source, each way. */
export const MIN_CROP = 0.01;
const FARTHEST = 20 * Math.max(SLIDE_WIDTH, SLIDE_HEIGHT);
const MOST_OUTPUTS = 32;

/** Null when there is none. What it lacks is as in a picture that fills the slide. */
export function normaliseTransform(value: unknown): PictureTransform | null {
  if (!isRecord(value)) return null;
  const crop = partOf(value.crop);
  const cropX = cleanNumber(crop.x, 0, 1 - MIN_CROP, 0);
  const cropY = cleanNumber(crop.y, 0, 1 - MIN_CROP, 0);
  return {
    x: roundTo(cleanNumber(value.x, -FARTHEST, FARTHEST, 0), 2),
    y: roundTo(cleanNumber(value.y, -FARTHEST, FARTHEST, 0), 2),
    w: roundTo(cleanNumber(value.w, MIN_FRAME, FARTHEST, SLIDE_WIDTH), 2),
    h: roundTo(cleanNumber(value.h, MIN_FRAME, FARTHEST, SLIDE_HEIGHT), 2),
    crop: {
      x: roundTo(cropX, 5),
      y: roundTo(cropY, 5),
      w: roundTo(cleanNumber(crop.w, MIN_CROP, 1 - cropX, 1 - cropX), 5),
      h: roundTo(cleanNumber(crop.h, MIN_CROP, 1 - cropY, 1 - cropY), 5),
    },
    rotation: roundTo(halfTurns(cleanNumber(value.rotation, -Infinity, Infinity, 0)), 2),
    opacity: roundTo(cleanNumber(value.opacity, 0, 1, 1), 3),
    lockAspect: value.lockAspect !== false,
  };
}

/** The same direction, above -180° and up to 180°. */
function halfTurns(degrees: number): number {
  const rest = degrees % 360;
  if (rest > 180) return rest - 360;
  return rest <= -180 ? rest + 360 : rest;
}

/** By output id. */
export function normaliseOutputTransforms(value: unknown): Record<string, PictureTransform> {
  const placed = Object.entries(partOf(value))
    .slice(0, MOST_OUTPUTS)
    .flatMap(([id, given]) => {
      const transform = normaliseTransform(given);
      return transform && id !== '' && id.length <= 64 ? [[id, transform] as const] : [];
    });
  return Object.fromEntries(placed);
}

export interface PlacedPicture {
  transform?: PictureTransform | null;
  /** By output id; goes before the shared one. */
  perOutput?: Readonly<Record<string, PictureTransform>>;
}

export function transformFor({ transform, perOutput = {} }: PlacedPicture, outputId?: string): PictureTransform | null {
  const own = outputId !== undefined && Object.hasOwn(perOutput, outputId) ? perOutput[outputId] : null;
  return own ?? transform ?? null;
}
