import type { ReactNode, Ref } from 'react';

/** A region of the studio that F6 and other panes can bring the focus to. */
export function Pane({ label, ref, children }: { label: string; ref?: Ref<HTMLElement>; children: ReactNode }) {
  return (
    <section ref={ref} className="pane" data-pane tabIndex={-1} aria-label={label}>
      {children}
    </section>
  );
}
