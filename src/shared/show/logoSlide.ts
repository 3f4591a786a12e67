/*
 * Builds a slide with a full black backdrop and, on top of it, one of two things. With an address,
 * that is a picture fitted into a wide box; with null, it is a drawn tile holding one letter, and
 * a word below it. The slide is put together from the argument and constants alone, so the same
 * address gives the same slide.
 */
import { NO_ANIMATION } from '../library/slideDocs.ts';
import type { TextStyle } from '../library/textStyles.ts';
import { DEFAULT_THEME_DEF } from '../library/themes.ts';
import type { DrawnElement, DrawnSlide } from './drawnSlides.ts';
import { SLIDE_HEIGHT, SLIDE_WIDTH } from './slideCanvas.ts';
import { element } from './textSlides.ts';

const WORD = 'Orvella';
/**
 * The tile and its letter share this box, so they move together; 850 + 220 / 2 = 960, the middle
 * of the 1920 canvas.
 */
const MARK = { x: 850, y: 330, w: 220, h: 220 };

/** The church's own logo, or the mark of the program. */
export const logoSlide = (pictureUrl: string | null): DrawnSlide => ({
  elements: [
    rectangle('backdrop', { x: 0, y: 0, w: SLIDE_WIDTH, h: SLIDE_HEIGHT }, '#000000', 0),
    ...(pictureUrl === null ? programMark() : [picture(pictureUrl)]),
  ],
  transition: { type: 'fade', durationMs: 400 },
});

const programMark = (): DrawnElement[] => [
  rectangle('mark', MARK, '#8b5cf6', 48),
  element('letter', MARK, WORD.slice(0, 1), lettering({ fontSize: 150, bold: true })),
  element('word', { x: 360, y: 590, w: 1200, h: 140 }, WORD, lettering({ fontSize: 96, bold: false })),
];

const picture = (mediaUrl: string): DrawnElement => ({
  id: 'logo',
  type: 'image',
  box: { x: 360, y: 200, w: 1200, h: 680 },
  animation: NO_ANIMATION,
  mediaUrl,
  fit: 'contain',
});

const rectangle = (id: string, box: DrawnElement['box'], fill: string, radius: number): DrawnElement => ({
  id,
  type: 'shape',
  box,
  animation: NO_ANIMATION,
  shape: 'rect',
  fill,
  stroke: null,
  strokeWidth: 0,
  radius,
});

/**
 * The given size is spread last, so that it wins over the size and weight of the default theme.
 */
const lettering = (size: Pick<TextStyle, 'fontSize' | 'bold'>): TextStyle => ({
  ...DEFAULT_THEME_DEF.text,
  fontFamily: 'Fraunces Variable',
  autoFit: false,
  shadow: null,
  ...size,
});
