import type { PlainKey } from '../../../i18n/keys.ts';
import type { TemplateKind } from '../../../shared/library/templates.ts';

/** Frames on the canvas, so many percent inside of its edges: a television may cut off what is beyond them. */
export const GUIDES = [3.5, 5];

/** Where one press puts the band. */
export const PLACES: readonly { label: PlainKey; across: 'left' | 'center' | 'right'; down: 'top' | 'bottom' }[] = [
  { label: 'designer.placeBottomLeft', across: 'left', down: 'bottom' },
  { label: 'designer.placeBottomCentre', across: 'center', down: 'bottom' },
  { label: 'designer.placeBottomRight', across: 'right', down: 'bottom' },
  { label: 'designer.placeTopCentre', across: 'center', down: 'top' },
];

/** Sample words that are hard to fit in. */
export const LONG: Readonly<Record<TemplateKind, string>> = {
  scripture:
    'Trust in the LORD with all thine heart; and lean not unto thine own understanding. In all thy ways acknowledge him, and he shall direct thy paths. Be not wise in thine own eyes: fear the LORD, and depart from evil.',
  lyrics: 'Amazing grace, how sweet the sound\nThat saved a wretch like me\nI once was lost, but now am found\nWas blind, but now I see',
  quotation:
    'By perseverance the snail reached the ark. Anxiety does not empty tomorrow of its sorrows, but only empties today of its strength. Nobody ever outgrows Scripture.',
};
