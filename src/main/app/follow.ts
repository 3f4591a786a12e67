/*
 * Connects the operator's calls for following another computer with the settings and the follower.
 * Leader address and token are kept as two settings, and `applyFollow` starts or stops the
 * follower from what they hold, so a change is stored first and applied afterwards. Pairing with a
 * new leader comes before the old one is given up. Leaving a leader is done in the background and
 * cannot hold up or fail the call.
 */
import type { RemoteCalls } from '../../bridge/calls/remote.ts';
import type { Answers } from '../../bridge/calls.ts';
import type { RemoteState } from '../../bridge/state/remote.ts';
import type { Slices } from '../../bridge/state.ts';
import { reasonOf, requestFailure } from '../base/reasonOf.ts';
import type { FollowerNeeds } from '../remote/Follower.ts';
import { type Leader, normaliseLeader, pair, unpair } from '../remote/leader.ts';
import { givenText } from './given.ts';
import type { Parts } from './parts.ts';

export const followerNeeds = ({ clock, log, layers, mediaRegistry, publish }: Parts): FollowerNeeds => ({
  clock,
  log,
  layers,
  media: mediaRegistry,
  onChange: () => publish('follow'),
});

export const followState = ({ follower }: Parts): Slices<Pick<RemoteState, 'follow'>> => ({ follow: () => follower.get() });

export const followAnswers = (parts: Parts): Answers<Pick<RemoteCalls, 'follow.start' | 'follow.stop'>> => ({
  'follow.start': async (given, pin) => {
    const address = normaliseLeader(givenText(given));
    // A wrong PIN or an unreachable address throws here, while the present leader is still stored
    // and followed.
    const leader = { address, token: await pair(address, givenText(pin).trim()) };
    forgetLeader(parts);
    try {
      parts.settings.set('follow.token', leader.token);
    } catch (error) {
      // The token could not be stored, but the new leader already lists this computer, so it is
      // taken off that list again before the error reaches the operator.
      leave(parts, leader);
      throw error;
    }
    parts.settings.set('follow.leader', address);
    applyFollow(parts);
  },
  'follow.stop': () => {
    forgetLeader(parts);
    applyFollow(parts);
  },
});

/** At the start, and when the token can be read or has changed. */
export function applyFollow(parts: Parts): void {
  const leader = leaderOf(parts);
  if (leader) parts.follower.start(leader);
  else parts.follower.stop();
}

/**
 * Null means there is nobody to follow: no address, no token, or a token that cannot be read at
 * the moment.
 */
function leaderOf({ settings, log }: Parts): Leader | null {
  const address = settings.get('follow.leader');
  if (address === null) return null;
  try {
    const token = settings.get('follow.token');
    return token === null ? null : { address, token };
  } catch (error) {
    // An older version kept it in the clear, and this computer cannot protect it.
    log.warn(`Follow ${address}: ${reasonOf(error)}`);
    return null;
  }
}

function forgetLeader(parts: Parts): void {
  // Read before the settings are cleared, because unpairing needs the token.
  const leader = leaderOf(parts);
  parts.settings.set('follow.leader', null);
  parts.settings.set('follow.token', null);
  if (leader) leave(parts, leader);
}

/** One that cannot be reached keeps this computer on its list. */
function leave({ log }: Parts, leader: Leader): void {
  unpair(leader).catch((error) => log.info(`${leader.address} still lists this computer: ${requestFailure(error)}`));
}
