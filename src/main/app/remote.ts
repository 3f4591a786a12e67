import type { RemoteState } from '../../bridge/state/remote.ts';
import type { Slices } from '../../bridge/state.ts';
import { type AbsentCalls, absentCalls } from './absentCalls.ts';

export const remoteState: Slices<RemoteState> = {
  remote: () => ({ running: false, connected: 0 }),
  follow: () => ({ state: 'off', leader: null }),
};

export const absentRemoteCalls: AbsentCalls = {
  ...absentCalls('settings.tabRemote', 'remote', 'newPin removeClient'),
  ...absentCalls('settings.tabRemote', 'follow', 'start stop'),
  ...absentCalls('settings.tabRemote', 'control', 'act'),
};
