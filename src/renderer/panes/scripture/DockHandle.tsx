/*
 * A button that brings the scriptures out as a panel in two ways: pressing the pointer hands over
 * to the drag, and a click saves the panel as open and unfolded. The click names neither side nor
 * width.
 */
import { COMMANDS } from '../../../shared/app/commands.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { useT } from '../../kit/useT.ts';
import { beginPanelDrag } from './beginPanelDrag.ts';
import { saveScripturePanel } from './scripturePanel.ts';

/** Takes the scriptures out of the resources, to either side of the workspace. */
export function DockHandle() {
  const t = useT();
  return (
    <button
      type="button"
      className="button quiet push"
      title={t('scripture.dockHint', { key: COMMANDS.scriptures.keys[0] })}
      aria-label={t('scripture.dock')}
      data-dock-handle
      onPointerDown={beginPanelDrag}
      onClick={() => saveScripturePanel({ open: true, collapsed: false })}
    >
      <Icon name="grip" />
      <span className="wide">{t('scripture.dock')}</span>
    </button>
  );
}
