import { useEffect } from 'react';
import { runCommand } from './runCommand.ts';

/** Does what is chosen in the application's menu. */
export function useMenuCommands(): void {
  useEffect(() => orv.onMenu((command) => runCommand(command)), []);
}
