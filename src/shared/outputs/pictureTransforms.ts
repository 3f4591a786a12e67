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
