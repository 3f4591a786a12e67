import { Component, type ErrorInfo, type ReactNode } from 'react';
import { describeError } from '../../bridge/pageErrors.ts';
import type { PlainKey } from '../../i18n/keys.ts';
import { Pane } from '../kit/Pane.tsx';
import { useT } from '../kit/useT.ts';

declare global {
  /** Set to a pane's name, it makes that pane fail when it is drawn next: to see that the others go on. */
  var orvellaCheckPaneError: string | null | undefined;
}

interface PaneBoundaryProps {
  pane: string;
  label: PlainKey;
  children: ReactNode;
}

/** A pane that cannot be drawn leaves its place to a short message; the rest of the studio goes on. Only a class can catch that. */
export class PaneBoundary extends Component<PaneBoundaryProps, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError(): { failed: boolean } {
    return { failed: true };
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo): void {
    const { pane } = this.props;
    orv.logError(`Studio pane "${pane}" failed: ${describeError(error)}`);
    orv.logError(`Studio pane "${pane}" component stack:${componentStack ?? ' (none)'}`);
  }

  override render(): ReactNode {
    const { pane, label, children } = this.props;
    if (this.state.failed) return <PaneFailed label={label} onReload={() => this.setState({ failed: false })} />;
    return (
      <>
        <CheckTripwire pane={pane} />
        {children}
      </>
    );
  }
}

function PaneFailed({ label, onReload }: { label: PlainKey; onReload: () => void }) {
  const t = useT();
  function reload(button: HTMLElement) {
    const place = button.closest('[data-pane]')?.parentElement;
    onReload();
    requestAnimationFrame(() => place?.querySelector<HTMLElement>('[data-pane]')?.focus());
  }
  return (
    <Pane label={t(label)}>
      <header>
        <h2>{t(label)}</h2>
      </header>
      <div className="empty">
        <p className="trouble" role="alert">
          <span className="sign" aria-hidden="true">
            !
          </span>
          {t('workspace.paneFailed')}
        </p>
        <button type="button" className="button" onClick={({ currentTarget }) => reload(currentTarget)}>
          {t('workspace.paneReload')}
        </button>
      </div>
    </Pane>
  );
}

function CheckTripwire({ pane }: { pane: string }): null {
  if (globalThis.orvellaCheckPaneError === pane) throw new Error(`The ${pane} pane failed on purpose (orvellaCheckPaneError)`);
  return null;
}
