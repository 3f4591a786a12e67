import type { HistoryCalls } from '../../bridge/calls/history.ts';
import type { Answers } from '../../bridge/calls.ts';
import type { Parts } from './parts.ts';

export const historyAnswers = ({ history }: Parts): Answers<HistoryCalls> => ({
  'history.undo': () => history.undo(),
  'history.redo': () => history.redo(),
});
