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
