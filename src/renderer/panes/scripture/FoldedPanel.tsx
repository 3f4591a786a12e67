/*
 * A narrow strip that stands for the folded panel and unfolds it on a click; saving the fold alone
 * is enough, as the dock renders the strip only while the panel is open.
 */
import { COMMANDS } from '../../../shared/app/commands.ts';
import type { ScripturePanel } from '../../../shared/library/settings.ts';
import { Icon } from '../../kit/look/Icon.tsx';
import { useT } from '../../kit/useT.ts';
import styles from './ScriptureDock.module.css';
import { saveScripturePanel } from './scripturePanel.ts';

/** Keeps the panel's place at the edge. */
export function FoldedPanel({ side }: Pick<ScripturePanel, 'side'>) {
  const t = useT();
  return (
    <button
      type="button"
      className={`${styles.strip} ${styles[side]}`}
      title={t('scripture.expandHint', { key: COMMANDS.scriptures.keys[0] })}
      aria-label={t('scripture.expand')}
      aria-expanded={false}
      onClick={() => saveScripturePanel({ collapsed: false })}
    >
      <Icon name="scripture" />
      <span>{t('scripture.panel')}</span>
    </button>
  );
}
