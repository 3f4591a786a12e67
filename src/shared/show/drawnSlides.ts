import type { ElementAnimation, SlideElement } from '../library/slideDocs.ts';
import type { TemplateBox } from '../library/templates.ts';
import type { ThemeDef } from '../library/themes.ts';

/** A slide with all that is needed to draw it. */
export interface DrawnSlide {
  /** The lowest first. */
  elements: DrawnElement[];
  transition: ThemeDef['transition'];
  /** Only where the words stand in a band of their own. */
  overlay?: SlideOverlay;
}

/** An element as it was designed, but a picture has its address in place of its id. */
export type DrawnElement =
  | Exclude<SlideElement, { type: 'image' }>
  | (Omit<Extract<SlideElement, { type: 'image' }>, 'mediaId'> & { mediaUrl: string });

/** The band moves as one. While its id stays the same, it stays on the screen and only its words change. */
export interface SlideOverlay {
  id: string;
  box: TemplateBox;
  entrance: ElementAnimation;
  exit: ElementAnimation;
  /** Null stays until it is taken off. */
  holdMs: number | null;
}
