/** In pixels of the canvas, from its top left. */
export interface Rect {
  x: number;
  y: number;
  w: number;
  h: number;
}

/** The canvas, drawn on by the graphics card or without one. Colours are premultiplied throughout. */
export interface Surface {
  readonly width: number;
  readonly height: number;
  resize(width: number, height: number): void;
  clear(): void;
  /** What is drawn from now on is added to what is there, or covers it again. */
  addUp(on: boolean): void;
  /** Takes the bitmap over. */
  keep(bitmap: ImageBitmap): Texture;
  /** Red, green and blue, from 0 to 1. */
  fill(color: readonly [number, number, number], rect: Rect, opacity: number): void;
}

/** A picture that can be drawn again and again. */
export interface Texture {
  readonly width: number;
  readonly height: number;
  draw(rect: Rect, opacity: number): void;
  free(): void;
}
