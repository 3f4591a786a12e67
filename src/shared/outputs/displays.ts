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

/** The display that the operator chose for an output. */
export interface DisplayChoice {
  /** Null: the program chooses. */
  displayId: number | null;
  /** As it was called when it was chosen; finds it in a library that comes from another computer. */
  displayLabel: string | null;
}

export function resolveDisplay({ displayId, displayLabel }: DisplayChoice, displays: readonly DisplayInfo[]): DisplayInfo | null {
  if (displayId === null) return automaticDisplay(displays);
  const chosen = displays.find(({ id }) => id === displayId);
  if (chosen) return chosen;
  // Two displays of one name: either could be the wrong one. And nothing covers the studio that was not sent there.
  const [named, another] = displays.filter(({ label, hasOperatorWindow }) => label === displayLabel && !hasOperatorWindow);
  return named && !another ? named : null;
}

/** Never the display with the studio window. */
export function automaticDisplay(displays: readonly DisplayInfo[]): DisplayInfo | null {
  const free = displays.filter(({ hasOperatorWindow }) => !hasOperatorWindow);
  return free.find(({ primary }) => !primary) ?? free[0] ?? null;
}
