import type { ReactNode } from 'react';

/** A control under the words that say what it is for. */
export const Labelled = ({ label, children }: { label: string; children: ReactNode }) => (
  // biome-ignore lint/a11y/noLabelWithoutControl: the control is among the children
  <label className="labelled">
    <span>{label}</span>
    {children}
  </label>
);
