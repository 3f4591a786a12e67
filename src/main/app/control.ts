import type { ControlCalls } from '../../bridge/calls/control.ts';
import type { Answers } from '../../bridge/calls.ts';
import { partOf } from '../../shared/library/cleaning.ts';
import { isAction } from '../../shared/remote/actions.ts';
import type { Parts } from './parts.ts';

export const controlAnswers = (parts: Parts): Answers<ControlCalls> => ({
  'control.act': (action, args) => {
    if (!isAction(action)) throw new Error(`Unknown action "${action}"`);
    return parts.act('studio', action, partOf(args));
  },
});
