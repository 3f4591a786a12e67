import type { PlainKey } from '../../i18n/keys.ts';
import { Pane } from './Pane.tsx';
import { useT } from './useT.ts';

/** Keeps the place of a pane that is still to be built. */
export function NotYet({ label }: { label: PlainKey }) {
  const t = useT();
  return (
    <Pane label={t(label)}>
      <header>
        <h2>{t(label)}</h2>
      </header>
      <p className="empty">{t('workspace.notYet', { name: t('layers.text') })}</p>
    </Pane>
  );
}
