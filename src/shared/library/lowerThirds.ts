import { cleanChoice, cleanLine, cleanNumber, cleanOpaqueColor, partOf } from './cleaning.ts';
import { isId } from './isId.ts';

/** Fractions of the frame: the anchor across, and the lower edge of the band. */
export interface LowerThirdPlace {
  x: number;
  y: number;
  align: 'left' | 'center' | 'right';
}

export const LOWER_THIRD_PLACES = {
  bottomLeft: { x: 0.06, y: 0.93, align: 'left' },
  bottomCenter: { x: 0.5, y: 0.93, align: 'center' },
  bottomRight: { x: 0.94, y: 0.93, align: 'right' },
  topLeft: { x: 0.06, y: 0.2, align: 'left' },
  topCenter: { x: 0.5, y: 0.2, align: 'center' },
  topRight: { x: 0.94, y: 0.2, align: 'right' },
} as const satisfies Record<string, LowerThirdPlace>;
export type LowerThirdPlaceName = keyof typeof LOWER_THIRD_PLACES;

const PLACE_NAMES = ['bottomLeft', 'bottomCenter', 'bottomRight', 'topLeft', 'topCenter', 'topRight'] as const;

/** Null when it was put somewhere else by hand. */
export function placeOf(style: LowerThirdPlace): LowerThirdPlaceName | null {
  const near = (name: LowerThirdPlaceName) => {
    const place = LOWER_THIRD_PLACES[name];
    return Math.abs(place.x - style.x) < 0.005 && Math.abs(place.y - style.y) < 0.005 && place.align === style.align;
  };
  return PLACE_NAMES.find(near) ?? null;
}

export interface LowerThirdStyle extends LowerThirdPlace {
  /** The widest the band may be, as a fraction of the frame. */
  width: number;
  /** Of the first line, in percent of the frame's height. */
  size: number;
  text: string;
  subText: string;
  background: string;
  /** Of the band. */
  opacity: number;
  /** The coloured bar at the band's edge. */
  accent: boolean;
}

/** A church keeps no more. */
export const MAX_LOWER_THIRDS = 200;

/** A name strap that goes over whatever is live. */
export interface LowerThird {
  id: string;
  line1: string;
  /** May be empty. */
  line2: string;
  style: LowerThirdStyle;
}

export const DEFAULT_LOWER_THIRD_STYLE: LowerThirdStyle = {
  ...LOWER_THIRD_PLACES.bottomLeft,
  width: 0.86,
  size: 4.6,
  text: '#ffffff',
  subText: '#c8c5d6',
  background: '#06050d',
  opacity: 0.86,
  accent: true,
};

/** As it stands on its layer. */
export const lowerThirdText = ({ line1, line2 }: LowerThird): string => (line2 ? `${line1}\n${line2}` : line1);

/** Null without an id or a first line. */
export function cleanLowerThird(value: unknown): LowerThird | null {
  const { id, line1, line2, style } = partOf(value);
  const first = cleanLine(line1, 200);
  if (!isId(id) || !first) return null;
  return { id, line1: first, line2: cleanLine(line2, 200), style: cleanLowerThirdStyle(style) };
}

export function cleanLowerThirdStyle(value: unknown): LowerThirdStyle {
  const given = partOf(value);
  const usual = DEFAULT_LOWER_THIRD_STYLE;
  return {
    x: cleanNumber(given.x, 0, 1, usual.x),
    y: cleanNumber(given.y, 0.05, 1, usual.y),
    align: cleanChoice(given.align, ['center', 'right'], 'left'),
    width: cleanNumber(given.width, 0.15, 1, usual.width),
    size: cleanNumber(given.size, 2, 10, usual.size),
    text: cleanOpaqueColor(given.text, usual.text),
    subText: cleanOpaqueColor(given.subText, usual.subText),
    background: cleanOpaqueColor(given.background, usual.background),
    opacity: cleanNumber(given.opacity, 0, 1, usual.opacity),
    accent: given.accent !== false,
  };
}
