export const SANS = 'Inter Tight Variable';

export interface Shadow {
  color: string;
  blur: number;
  offsetX: number;
  offsetY: number;
}

export interface Outline {
  color: string;
  width: number;
}

/** Sizes are in pixels of the 1920 × 1080 slide. */
export interface TextStyle {
  fontFamily: string;
  fontSize: number;
  /** Shrinks the words to fit their box. */
  autoFit: boolean;
  color: string;
  bold: boolean;
  italic: boolean;
  underline: boolean;
  align: 'left' | 'center' | 'right';
  valign: 'top' | 'middle' | 'bottom';
  /** Times the font size. */
  lineHeight: number;
  uppercase: boolean;
  shadow: Shadow | null;
  outline: Outline | null;
}
