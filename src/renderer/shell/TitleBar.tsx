/*
 * Draws the top bar of the studio, from the name and undo to the settings. It keeps no state of
 * its own; layout, outputs, remote, team and notifications are left to components that get no
 * props from here. Its own buttons act in three ways: the search opens the palette by
 * `setPalette`, the question mark runs a command, and the gear opens the settings dialog at its
 * outputs tab.
 */
import { COMMANDS } from '../../shared/app/commands.ts';
import { Icon } from '../kit/look/Icon.tsx';
import { open, setPalette } from '../kit/studio.ts';
import { ToolButton } from '../kit/ToolButton.tsx';
import { useT } from '../kit/useT.ts';
import { runCommand } from './runCommand.ts';
import styles from './TitleBar.module.css';
import { LayoutSwitch } from './titleBar/LayoutSwitch.tsx';
import { NotificationsBell } from './titleBar/NotificationsBell.tsx';
import { OutputButtons } from './titleBar/OutputButtons.tsx';
import { RemoteChip } from './titleBar/RemoteChip.tsx';
import { TeamButton } from './titleBar/TeamButton.tsx';
import { UndoButtons } from './titleBar/UndoButtons.tsx';

/**
 * The keys in the search button and in the shortcuts hint are read from `COMMANDS`, the first
 * binding of each, so a change there shows here too. For the search button the plus becomes a
 * space: `Ctrl+K` would read `Ctrl K`.
 */
export function TitleBar() {
  const t = useT();
  return (
    // biome-ignore lint/a11y/useAriaPropsSupportedByRole: the page's banner may have a name
    <header className={`bar ${styles.bar}`} data-pane tabIndex={-1} aria-label={t('titleBar.label')}>
      <span className={styles.mark} aria-hidden="true" data-i18n-skip>
        O
      </span>
      <h1 className="wide" data-i18n-skip>
        Orvella
      </h1>
      <UndoButtons />
      <button type="button" className={`button ${styles.everything}`} onClick={() => setPalette(true)}>
        <Icon name="search" />
        <span className="cut">{t('titleBar.searchEverything')}</span>
        <span className="key" data-i18n-skip>
          {COMMANDS.palette.keys[0].replace('+', ' ')}
        </span>
      </button>
      <LayoutSwitch />
      <OutputButtons />
      <RemoteChip />
      <TeamButton />
      <NotificationsBell />
      <ToolButton
        title={t('titleBar.shortcutsHint', { key: COMMANDS.shortcuts.keys[0] })}
        name={t('titleBar.shortcuts')}
        onClick={() => runCommand('shortcuts')}
      >
        ?
      </ToolButton>
      <ToolButton
        title={t('titleBar.settingsHint')}
        name={t('titleBar.settings')}
        onClick={() => open({ kind: 'settings', tab: 'outputs' })}
      >
        <Icon name="gear" />
      </ToolButton>
    </header>
  );
}
