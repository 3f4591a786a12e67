import type { HistoryCalls } from '../../bridge/calls/history.ts';
import type { Answers } from '../../bridge/calls.ts';
import type { Parts } from './parts.ts';

export const historyAnswers = ({ history, publish }: Parts): Answers<HistoryCalls> => {
  const answer = (move: () => boolean) => () => {
    // A step that fails is gone: the studio no longer offers it.
    publish('history');
    return move();
  };
  return {
    'history.undo': answer(() => history.undo()),
    'history.redo': answer(() => history.redo()),
  };
};
