import { useEffect } from 'react';
import type { MenuCommand } from '../../shared/app/menuCommands.ts';
import { open } from '../kit/studio.ts';
import { toggleScripturePanel } from '../panes/scripture/scripturePanel.ts';
import { resetWorkspaceLayout } from './resetWorkspaceLayout.ts';

const COMMANDS: Record<MenuCommand, () => void> = {
  backups: () => open({ kind: 'backups' }),
  scriptures: toggleScripturePanel,
  resetLayout: resetWorkspaceLayout,
};

/** Does what is chosen in the application's menu. */
export function useMenuCommands(): void {
  useEffect(() => orv.onMenu((command) => COMMANDS[command]()), []);
}
