/** Draws on a canvas, on a page as well as in a worker. */
export type Pen = CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D;

/** What a pen needs for measuring alone. */
export interface Ruler {
  font: string;
  letterSpacing: string;
  measureText(text: string): { width: number };
}
