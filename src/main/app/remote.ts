import type { RemoteCalls } from '../../bridge/calls/remote.ts';
import type { Answers } from '../../bridge/calls.ts';
import type { RemoteState } from '../../bridge/state/remote.ts';
import type { Slices } from '../../bridge/state.ts';
import { type AbsentCalls, absentCalls, refuse } from './absentCalls.ts';
import type { Parts } from './parts.ts';

export const remoteState = ({ settings }: Parts): Slices<Pick<RemoteState, 'remote'>> => ({
  remote: () => ({
    running: false,
    port: settings.get('remote.port'),
    error: null,
    addresses: [],
    qrSvg: null,
    connected: 0,
    clients: [],
    castUrl: null,
  }),
});

export const remoteAnswers: Answers<Pick<RemoteCalls, 'remote.newPin' | 'remote.removeClient'>> = {
  'remote.newPin': () => refuse('settings.tabRemote'),
  'remote.removeClient': () => refuse('settings.tabRemote'),
};

export const absentRemoteCalls: AbsentCalls = absentCalls('settings.tabRemote', 'control', 'act');
