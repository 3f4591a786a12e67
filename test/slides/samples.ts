/*
 * Holds the pictures to draw as plain data: each entry of `SAMPLES` names a background and the
 * elements on it, and a few add placed pictures or straps. Whole slides come from the slide
 * builders in `src/shared`; single elements come from the small helpers here, which fill in
 * defaults so that a sample states only where it differs. Everything is built once, when the
 * module loads, so a shape that cannot be built stops the import. The drawing code looks samples
 * up by name.
 */
import { DEFAULT_LOWER_THIRD_STYLE, LOWER_THIRD_PLACES, type LowerThirdStyle } from '../../src/shared/library/lowerThirds.ts';
import { mediaUrl } from '../../src/shared/library/mediaUrl.ts';
import { cleanElement, NO_ANIMATION } from '../../src/shared/library/slideDocs.ts';
import { templateDef } from '../../src/shared/library/templateLayouts.ts';
import { SAMPLE_CONTENT } from '../../src/shared/library/templateSamples.ts';
import { templateSlide } from '../../src/shared/library/templateSlide.ts';
import type { FieldStyle, TemplateKind } from '../../src/shared/library/templates.ts';
import type { TextStyle } from '../../src/shared/library/textStyles.ts';
import { DEFAULT_THEME_DEF, type ThemeDef } from '../../src/shared/library/themes.ts';
import type { PictureTransform } from '../../src/shared/outputs/pictureTransforms.ts';
import type { DrawnElement } from '../../src/shared/show/drawnSlides.ts';
import { sideBySideSlide, textSlide, translatedSlide } from '../../src/shared/show/textSlides.ts';

/** What a screen shows, the lowest first. */
export interface Sample {
  /** A colour, or a picture. */
  background: string;
  /**
   * Only the sample `placed` has these; the others leave them out.
   */
  placed?: PictureTransform[];
  /**
   * May be empty, as in `straps`, where the bands stand straight on the background.
   */
  elements: DrawnElement[];
  straps?: { text: string; style: LowerThirdStyle }[];
}

export const lake = mediaUrl('lake', 'lake.jpg');
export const dawn = mediaUrl('dawn', 'dawn.jpg');
const DARK = '#0d0c18';

/**
 * Text and footer are merged key by key with the default theme, but no deeper: a given `outline`
 * replaces the whole outline, so it must bring both its colour and its width.
 */
const themed = (text: Partial<TextStyle>, footer: Partial<ThemeDef['footer']> = {}): ThemeDef => ({
  ...DEFAULT_THEME_DEF,
  text: { ...DEFAULT_THEME_DEF.text, ...text },
  footer: { ...DEFAULT_THEME_DEF.footer, ...footer },
});
/**
 * The footer has an alignment of its own, so `left` is given twice: once for the text and once for
 * the footer.
 */
const serif = themed({ fontFamily: 'Fraunces Variable', fontSize: 84, bold: false, align: 'left', shadow: null }, { align: 'left' });

/** On a grid of 8 × 6 places. */
const place = (column: number, row: number, columns: number, rows: number) => ({
  x: 40 + column * 230,
  y: 40 + row * 167,
  w: columns * 230 - 20,
  h: rows * 167 - 20,
});
/**
 * The words are also the id, so two elements with the same words share one, as both halves of
 * `tight` do. The shadow of the theme is taken off here, and a sample that wants one gives it. As
 * `style` is spread last, it wins over the size of 60 too.
 */
const text = (box: DrawnElement['box'], words: string, style: Partial<TextStyle & FieldStyle> = {}): DrawnElement => ({
  id: words,
  type: 'text',
  box,
  animation: NO_ANIMATION,
  text: words,
  style: { ...DEFAULT_THEME_DEF.text, fontSize: 60, shadow: null, ...style },
});
/**
 * Builds a shape from only the values that matter to a sample; `cleanElement` adds the rest.
 */
function shape(box: DrawnElement['box'], given: object): DrawnElement {
  const element = cleanElement({ type: 'shape', box, ...given }, () => 'shape');
  // A result that is missing or of another type ends the run here with a clear error. The check
  // also tells TypeScript that what follows is a shape.
  if (element?.type !== 'shape') throw new Error('No shape');
  // The given values are laid over the cleaned element once more, so they reach the drawing
  // exactly as written. A `radius` of 1000 on a box of 440 × 314 stays 1000, whatever the cleaning
  // makes of it.
  return { ...element, ...given };
}
/**
 * The kind picks both the layout and the sample content, so the two belong together.
 */
const template = (kind: TemplateKind, theme = DEFAULT_THEME_DEF): DrawnElement[] =>
  templateSlide(templateDef(kind, theme), SAMPLE_CONTENT[kind], kind).elements;
/**
 * The place presets are spread into `style` by the caller. Keys written after a preset win: `{
 * ...topLeft, y: 0.4 }` keeps the other values of the preset and moves the band to 0.4.
 */
const strap = (words: string, style: Partial<LowerThirdStyle>) => ({ text: words, style: { ...DEFAULT_LOWER_THIRD_STYLE, ...style } });
/**
 * Without changes this is the whole picture, upright and opaque, in a box of 640 × 360. The merge
 * is shallow, so a given `crop` must name all four of its values.
 */
const placed = (given: Partial<PictureTransform>): PictureTransform => ({
  ...{ x: 0, y: 0, w: 640, h: 360, crop: { x: 0, y: 0, w: 1, h: 1 }, rotation: 0, opacity: 1, lockAspect: true },
  ...given,
});

/**
 * One long line without breaks, so wrapping it is left to the drawing. Its verse number is not
 * part of it: `passage` puts the 5 in front.
 */
const PROVERB =
  'Trust in the LORD with all thine heart; and lean not unto thine own understanding. In all thy ways acknowledge him, and he shall direct thy paths. Be not wise in thine own eyes: fear the LORD, and depart from evil. It shall be health to thy navel, and marrow to thy bones.';

/**
 * The order of the keys is the order in which the page draws, and each key becomes the id of its
 * canvas. Any string is allowed as a key, so a lookup can give undefined and has to be checked.
 * Boxes made by `place` keep a gap of 20 between them: `place(4, 2, 2, 3)` gives x 960, y 374, w
 * 440 and h 481, and the whole grid ends at 1860 × 1022. In `placed`, the crop of 0.4375 × 0.7778
 * cuts a square out of a 16:9 picture (16 × 0.4375 = 7, 9 × 0.7778 ≈ 7), which suits its box of
 * 420 × 420.
 */
export const SAMPLES: Readonly<Record<string, Sample>> = {
  lyric: {
    background: lake,
    elements: textSlide(
      DEFAULT_THEME_DEF,
      'Come, Thou fount of every blessing\nTune my heart to sing Thy grace\nStreams of mercy, never ceasing\nCall for songs of loudest praise',
      'Come, Thou Fount · Robert Robinson · © Public domain · CCLI Song # 108389',
    ).elements,
  },
  longLyric: {
    background: dawn,
    elements: textSlide(
      themed({ uppercase: true, outline: { color: '#1a1030', width: 6 }, lineHeight: 1.05 }),
      'And can it be that I should gain an interest in the Saviour’s blood? Died he for me, who caused his pain? For me, who him to death pursued? Amazing love! How can it be that thou, my God, shouldst die for me?',
      null,
    ).elements,
  },
  tight: {
    background: lake,
    elements: [
      text(place(0, 0, 4, 6), 'Singing glory, praying, joyfully yielding\nholy, holy, holy', {
        outline: { color: '#1a1030', width: 10 },
        lineHeight: 0.9,
        fontSize: 150,
      }),
      text(place(4, 0, 4, 6), 'Singing glory, praying, joyfully yielding\nholy, holy, holy', {
        shadow: { color: '#000000b3', blur: 30, offsetX: 0, offsetY: 6 },
        lineHeight: 0.9,
        fontSize: 150,
      }),
    ],
  },
  passage: {
    background: '#1b2434',
    elements: textSlide(serif, `5 ${PROVERB}`, 'Proverbs 3:5-8 (KJV)').elements,
  },
  translated: {
    background: dawn,
    elements: translatedSlide(
      DEFAULT_THEME_DEF,
      'À toi la gloire, ô Ressuscité !\nÀ toi la victoire pour l’éternité !',
      '¡A ti la gloria, oh Resucitado!\n¡A ti la victoria por la eternidad!',
      'À toi la gloire · Edmond Budry',
    ).elements,
  },
  sideBySide: {
    background: DARK,
    elements: sideBySideSlide(
      themed({ align: 'left', valign: 'top', bold: false }),
      '16 For God so loved the world, that he gave his only begotten Son, that whosoever believeth in him should not perish, but have everlasting life.',
      '16 Porque de tal manera amó Dios al mundo, que ha dado á su Hijo unigénito, para que todo aquel que en él cree, no se pierda, mas tenga vida eterna.',
      'John 3:16 (KJV · RV1909)',
    ).elements,
  },
  scripture: { background: lake, elements: template('scripture') },
  lyrics: { background: dawn, elements: template('lyrics') },
  quotation: { background: lake, elements: template('quotation') },
  straps: {
    background: dawn,
    elements: [],
    straps: [
      strap('Ana Souza\nGuest speaker', LOWER_THIRD_PLACES.bottomLeft),
      strap('Łukasz Wójcik', LOWER_THIRD_PLACES.bottomRight),
      strap('Nguyễn Thị Minh Khai\nWorship leader and very much more than fits on one line of this narrow band', {
        ...LOWER_THIRD_PLACES.topCenter,
        width: 0.4,
      }),
      strap('Without a band\nThe words have a shadow', { ...LOWER_THIRD_PLACES.topLeft, y: 0.4, opacity: 0, accent: false }),
      strap('Large', { x: 0.94, y: 0.5, align: 'right', size: 10, background: '#7c2d12' }),
    ],
  },
  shapes: {
    background: '#f4f1ea',
    elements: [
      shape(place(0, 0, 2, 2), { fill: '#8b5cf6', radius: 1000 }),
      shape(place(2, 0, 2, 2), { fill: '#f06292', radius: 24, stroke: '#1b2434', strokeWidth: 10 }),
      shape(place(4, 0, 2, 2), { shape: 'ellipse', gradient: { from: '#f5b454', to: '#7c2d12', angle: 90 } }),
      shape(place(6, 0, 2, 2), { gradient: { from: '#1e1b3a', to: '#60a5fa', angle: 45 }, radius: 18, opacity: 0.5 }),
      shape({ ...place(0, 2, 4, 1), h: 4 }, { shape: 'line', fill: '#1b2434' }),
      shape({ ...place(0, 2, 2, 2), y: 420 }, { shape: 'line', stroke: '#f06292', strokeWidth: 14 }),
      shape({ ...place(3, 2, 1, 2), w: 4, y: 420 }, { shape: 'line', fill: '#1b2434' }),
      { ...{ id: 'cover', type: 'image', animation: NO_ANIMATION, mediaUrl: lake, fit: 'cover' }, box: place(4, 2, 2, 3) },
      { ...{ id: 'contain', type: 'image', animation: NO_ANIMATION, mediaUrl: lake, fit: 'contain' }, box: place(6, 2, 2, 3) },
      shape(place(6, 2, 2, 3), { fill: null, stroke: '#1b2434', strokeWidth: 2 }),
      text(place(0, 4, 4, 2), 'Words on a light ground, underlined', { color: '#1b2434', underline: true, align: 'left' }),
    ],
  },
  words: {
    background: DARK,
    elements: [
      text(place(0, 0, 4, 1), 'letter spacing', { textCase: 'upper', letterSpacing: 24, fontSize: 70 }),
      text(place(4, 0, 4, 1), 'and none after it', { fontSize: 70 }),
      text(place(0, 1, 4, 1), 'mary-jane o’neil said “yes” (twice)', { textCase: 'title', noWrap: true }),
      text(place(4, 1, 4, 1), 'Outlined gypsy', { outline: { color: '#f06292', width: 8 }, fontSize: 110, weight: 900 }),
      text(place(0, 2, 4, 2), 'Outline and shadow', {
        outline: { color: '#000000', width: 6 },
        shadow: { color: '#f5b454', blur: 20, offsetX: 12, offsetY: 12 },
        fontSize: 120,
        lineHeight: 0.9,
      }),
      text(place(4, 2, 4, 2), 'Half seen jumping glyphs', {
        color: '#ffffff80',
        shadow: { color: '#f06292', blur: 0, offsetX: 10, offsetY: 10 },
        fontSize: 130,
        lineHeight: 0.9,
      }),
      text(place(0, 4, 2, 1), 'Donaudampfschifffahrtsgesellschaft', { fontSize: 90 }),
      text(place(2, 4, 2, 1), 'Κύριε ἐλέησον', { fontFamily: 'Fraunces Variable' }),
      text(place(4, 4, 2, 1), 'Свят, свят, свят', { weight: 300 }),
      text(place(6, 4, 2, 1), 'Ngợi khen Chúa', { fontFamily: 'Fraunces Variable', italic: true }),
      text(place(0, 5, 2, 1), 'top left', { align: 'left', valign: 'top', fontSize: 40 }),
      text(place(2, 5, 2, 1), 'bottom right\nunderlined', { align: 'right', valign: 'bottom', fontSize: 40, underline: true }),
      text(place(4, 5, 2, 1), '19:04:59', { fontFamily: 'JetBrains Mono', fontSize: 80 }),
    ],
  },
  placed: {
    background: '#1b2434',
    placed: [
      placed({ x: 60, y: 60, rotation: -8 }),
      placed({ x: 900, y: 80, w: 420, h: 420, crop: { x: 0.3, y: 0, w: 0.4375, h: 0.7778 }, rotation: 45 }),
      placed({ x: 1300, y: 500, w: 560, h: 315, opacity: 0.4 }),
    ],
    elements: [text({ x: 60, y: 560, w: 1100, h: 400 }, 'Placed by hand: turned, cropped, half seen', { align: 'left' })],
  },
};
