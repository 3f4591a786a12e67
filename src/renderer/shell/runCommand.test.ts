/*
 * Runs each command that `ACTIONS` lists with a dialog and checks that the store then holds that
 * dialog or an error, as `lacksDialog` foretells.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { COMMAND_IDS } from '../../shared/app/commands.ts';
import { useStudio } from '../kit/studio.ts';
import { ACTIONS, lacksDialog, runCommand } from './runCommand.ts';

beforeEach(() => {
  // The expected error is English text, so the language must not depend on the machine.
  vi.stubGlobal('navigator', { languages: ['en'] });
  useStudio.setState(useStudio.getInitialState());
  return () => void vi.unstubAllGlobals();
});

test.each(COMMAND_IDS.filter((command) => typeof ACTIONS[command] !== 'function'))(
  '%s opens its dialog or says that there is none',
  (command) => {
    runCommand(command);
    const { dialog, error } = useStudio.getState();
    expect([dialog !== null, error?.text]).toEqual(lacksDialog(command) ? [false, 'Not in this version yet'] : [true, undefined]);
  },
);
