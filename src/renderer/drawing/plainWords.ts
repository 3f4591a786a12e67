import { SANS as OWN_SANS } from '../../shared/library/textStyles.ts';

/** The look of all words that have no theme, on the screens and in the small pictures of them. */
export const SANS = `"${OWN_SANS}", "Inter Tight", system-ui, sans-serif`;
export const DISPLAY = '"Fraunces Variable", Fraunces, Georgia, serif';
export const INK = '#ffffff';

/** Of messages. */
export const BAND = { color: 'rgba(245, 180, 84, 0.95)', ink: '#06050d' };
/** Of clocks and countdowns in the corner. */
export const PANEL = 'rgba(6, 5, 13, 0.86)';

export const wordFont = (size: number): string => `600 ${size}px ${SANS}`;
