import type { RemoteCalls } from '../../bridge/calls/remote.ts';
import type { Answers } from '../../bridge/calls.ts';
import type { RemoteState } from '../../bridge/state/remote.ts';
import type { Slices } from '../../bridge/state.ts';
import { refuse } from './absentCalls.ts';

export const followState: Slices<Pick<RemoteState, 'follow'>> = {
  follow: () => ({ state: 'off', leader: null, error: null, latencyMs: null }),
};

export const followAnswers: Answers<Pick<RemoteCalls, 'follow.start' | 'follow.stop'>> = {
  'follow.start': () => refuse('settings.tabRemote'),
  'follow.stop': () => refuse('settings.tabRemote'),
};
