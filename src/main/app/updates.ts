import type { UpdateCalls } from '../../bridge/calls/updates.ts';
import type { Answers } from '../../bridge/calls.ts';
import type { UpdatesState } from '../../bridge/state/updates.ts';
import type { Slices } from '../../bridge/state.ts';

/** Run from its sources, the program is not brought up to date. */
export const checkForUpdates: (() => void) | null = null;

export const updateAnswers: Answers<UpdateCalls> = {
  'updates.check': () => {},
  'updates.install': () => {},
};

export const updatesState: Slices<UpdatesState> = { update: () => ({ status: 'dev' }) };
