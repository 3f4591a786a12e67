/** Every slide is laid out on this canvas, in pixels; a screen shows it scaled as a whole. */
export const SLIDE_WIDTH = 1920;
export const SLIDE_HEIGHT = 1080;
