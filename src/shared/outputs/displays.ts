/** One display as the studio shows it. */
export interface DisplayInfo {
  id: number;
  label: string;
  bounds: { x: number; y: number; width: number; height: number };
  scaleFactor: number;
  primary: boolean;
  /** The studio window is on it. */
  hasOperatorWindow: boolean;
}
