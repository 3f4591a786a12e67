/*
 * Frames the scripture tab as a panel at one side, with a header to drag it by and buttons to
 * move, fold or close it. It changes nothing itself: each button saves only the setting it is
 * about, and the panel follows when the new settings come back as props. Folding leaves the panel
 * open, so that a strip remains at the edge, while closing takes that away too.
 */
import type { ScripturePanel } from '../../../shared/library/settings.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { Pane } from '../../kit/Pane.tsx';
import { ToolButton } from '../../kit/ToolButton.tsx';
import { useT } from '../../kit/useT.ts';
import { beginPanelDrag } from './beginPanelDrag.ts';
import { ResizeEdge } from './ResizeEdge.tsx';
import styles from './ScriptureDock.module.css';
import { ScriptureTab } from './ScriptureTab.tsx';
import { saveScripturePanel } from './scripturePanel.ts';

/** The scriptures at one side of the workspace, whatever its layout. */
export function DockedPanel({ panel: { side, width } }: { panel: ScripturePanel }) {
  const t = useT();
  const other = side === 'left' ? 'right' : 'left';
  // Names the side the panel would go to, not the one where it stands: a panel on the left offers
  // to move right.
  const move = t(side === 'left' ? 'scripture.moveRight' : 'scripture.moveLeft');
  const fold = t('scripture.collapse');
  return (
    <ResizeEdge side={side} width={width}>
      <Pane label={t('scripture.panel')}>
        <header className={styles.head} title={t('scripture.dragHint')} onPointerDown={beginPanelDrag}>
          <Icon name="grip" />
          <Icon name="scripture" />
          <h2 className="cut">{t('scripture.panel')}</h2>
          <button
            type="button"
            className="button quiet small icon-only push"
            title={move}
            aria-label={move}
            onClick={() => saveScripturePanel({ side: other })}
          >
            {side === 'left' ? '⇥' : '⇤'}
          </button>
          <ToolButton small name={fold} aria-expanded onClick={() => saveScripturePanel({ collapsed: true })}>
            <Icon name="chevronRight" className={styles.fold} />
          </ToolButton>
          <ToolButton
            small
            title={t('scripture.closeHint')}
            name={t('scripture.close')}
            onClick={() => saveScripturePanel({ open: false })}
          >
            ✕
          </ToolButton>
        </header>
        <ScriptureTab />
      </Pane>
    </ResizeEdge>
  );
}
