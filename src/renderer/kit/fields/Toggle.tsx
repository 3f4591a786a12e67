/*
 * A controlled button: it holds no state, and a click only reports the opposite of `on`.
 */
import type { ReactNode } from 'react';

interface ToggleProps {
  on: boolean;
  onChange: (on: boolean) => void;
  children: ReactNode;
}

/** A button that stays pressed. */
export const Toggle = ({ on, onChange, children }: ToggleProps) => (
  <button type="button" className="button small" aria-pressed={on} onClick={() => onChange(!on)}>
    {children}
  </button>
);
