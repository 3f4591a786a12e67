import type { CloudCalls } from '../../bridge/calls/cloud.ts';
import type { Answers } from '../../bridge/calls.ts';
import type { CloudState } from '../../bridge/state/cloud.ts';
import type { Slices } from '../../bridge/state.ts';
import { failure } from '../../i18n/said.ts';
import { NO_CLOUD } from '../../shared/cloud/status.ts';
import { cleanLink } from '../../shared/library/webAddress.ts';
import { type AbsentCalls, absentCalls } from './absentCalls.ts';
import type { Parts } from './parts.ts';

/** How the platform knows the church. */
export const churchToken = (): string | null => null;

/** Nobody is signed in, and nothing has happened that he should know. */
export const cloudAnswers = ({ desktop }: Parts): Answers<CloudCalls> => ({
  'cloud.retryTransfers': () => {},
  'cloud.notifications': () => [],
  'cloud.markRead': () => {},
  'cloud.open': () => null,
  'cloud.restore': () => {
    throw failure('cloudMain.nothingToRestore');
  },
  'cloud.lock': () => ({ ok: true }),
  'cloud.unlock': () => {},
  'cloud.pushToCampuses': () => {
    throw failure('cloudMain.signInToPush');
  },
  'cloud.attach': () => {
    throw failure('cloudMain.signInToAttach');
  },
  'cloud.openAttachment': async (url) => {
    const address = cleanLink(url);
    if (address === null) throw failure('cloudMain.attachmentNoAddress');
    const problem = await desktop.openAddress(address);
    if (problem !== null) throw new Error(problem);
  },
});

export const cloudState: Slices<CloudState> = { cloud: () => NO_CLOUD };

export const absentCloudCalls: AbsentCalls = {
  ...absentCalls('team.title', 'cloud', 'signIn cancelSignIn useKey signOut merge openLibrary'),
  'cloud.syncNow': () => {},
};
