import type { ReactNode } from 'react';

/** A region of the studio that F6 and other panes can bring the focus to. */
export function Pane({ label, children }: { label: string; children: ReactNode }) {
  return (
    <section className="pane" data-pane tabIndex={-1} aria-label={label}>
      {children}
    </section>
  );
}
