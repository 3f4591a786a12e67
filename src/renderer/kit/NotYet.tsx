import type { PlainKey } from '../../i18n/keys.ts';
import { Modal } from './modals/Modal.tsx';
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
      <NotYetWords />
    </Pane>
  );
}

/** The same for a dialog. */
export function NotYetDialog({ title, onClose }: { title: PlainKey; onClose: () => void }) {
  const t = useT();
  return (
    <Modal title={t(title)} size="sm" onClose={onClose}>
      <NotYetWords />
    </Modal>
  );
}

/** The words alone, for a part of a pane. */
export function NotYetWords() {
  const t = useT();
  return <p className="empty">{t('workspace.notYet', { name: t('layers.text') })}</p>;
}
