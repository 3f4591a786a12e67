import { useT } from './useT.ts';

/** Keeps the place of a part of a pane or a dialog that is still to be built. */
export function NotYetWords() {
  const t = useT();
  return <p className="empty">{t('workspace.notYet', { name: t('settings.tabLayers') })}</p>;
}
