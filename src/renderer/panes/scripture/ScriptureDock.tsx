/*
 * Lays out the workspace and, depending on the saved settings, the full panel, the folded strip or
 * nothing beside it. While a panel is dragged, a preview also marks the side where it would land,
 * at the width it has in the settings. The settings and the drag come from two separate stores, so
 * a drag alone does not alter the panel.
 */
import type { ReactNode } from 'react';
import { DEFAULT_SCRIPTURE_PANEL } from '../../../shared/library/settings.ts';
import { useStudio } from '../../kit/studio.ts';
import { useT } from '../../kit/useT.ts';
import { DockedPanel } from './DockedPanel.tsx';
import { FoldedPanel } from './FoldedPanel.tsx';
import styles from './ScriptureDock.module.css';
import { sideAt, usePanelDrag } from './scripturePanel.ts';

/** The workspace, with the scriptures beside it when the operator wants them there. */
export function ScriptureDock({ children }: { children: ReactNode }) {
  // The default stands in until the studio's state has arrived.
  const panel = useStudio(({ state }) => state?.settings['workspace.scriptures']) ?? DEFAULT_SCRIPTURE_PANEL;
  return (
    <div className={styles.dock} data-scripture-dock>
      <div className={styles.workspace}>{children}</div>
      {panel.open && (panel.collapsed ? <FoldedPanel side={panel.side} /> : <DockedPanel panel={panel} />)}
      <DockPreview width={panel.width} />
    </div>
  );
}

/** Where the panel would stand if it were let go now. */
function DockPreview({ width }: { width: number }) {
  const t = useT();
  // Without a pointer position there is no side, and the preview renders nothing.
  const side = usePanelDrag(({ at }) => at && sideAt(at.x));
  if (!side) return null;
  return (
    <div className={`${styles.preview} ${styles[side]}`} style={{ '--width': `${width}px` }}>
      {t(side === 'left' ? 'scripture.dockLeft' : 'scripture.dockRight')}
    </div>
  );
}
